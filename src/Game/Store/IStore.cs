namespace Pell2;

public enum PurchaseEnd { Finished, Cancelled, Failed }

/// <summary>Sells what gems can't buy. It may take its time, and the program may end meanwhile.</summary>
public interface IStore
{
    /// <summary>What stands on the button.</summary>
    string GetPriceText(StorePurchase purchase);

    /// <summary>Why it can't be had now, in few words, or nothing.</summary>
    string? GetObstacle(StorePurchase purchase);

    /// <summary>Says what will be taken. Nothing has happened before the player agrees.</summary>
    void AskFirst(StorePurchase purchase, Action whenAgreed);

    /// <summary>Takes the price at once. Whoever doesn't get the product has it back when the answer comes.</summary>
    void Buy(StorePurchase purchase, Action<PurchaseEnd> whenEnded);

    /// <summary>The player doesn't want to wait any longer.</summary>
    void Cancel();
}
