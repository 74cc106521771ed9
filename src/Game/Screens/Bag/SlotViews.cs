namespace Pell2;

/// <summary>Shows items and skills in slots.</summary>
static class SlotViews
{
    /// <param name="hasNameBeside">True if the name is shown next to the slot. Otherwise it appears as a tooltip.</param>
    public static void Show(this Slot slot, Item? item, int amount = 1, bool hasNameBeside = false)
    {
        slot.Clear();
        Widget widget = slot.Get<Widget>()!;
        widget.explainsAbove = true;
        widget.tooltipText = item == null || hasNameBeside ? "" : item.isStatsHidden ? item.GetItemTypeText() : item.GetColoredName();
        if (item == null)
            return;
        slot.sprite = "Items/" + item.image;
        slot.amount = amount > 1 ? amount : 0;
        if (item.isStatsHidden)
            return;
        slot.rarity = item.GetColor();
        slot.tier = item.tier;
        slot.sockets = item.numberOfSockets;
        slot.filledSockets = item.socketIds.Count(socketId => socketId != 0);
    }

    /// <summary>With its cost in action points, and what it does as a tooltip.</summary>
    public static void ShowSkill(this Slot slot, BaseSkill skill)
    {
        (slot.sprite, slot.cost) = ("Skills/" + skill.image, skill.GetActionCost());
        Widget widget = slot.Get<Widget>()!;
        (widget.explainsAbove, widget.tooltipText) = (true, $"<b>{skill.GetSkillName()}</b>\n{skill.GetDescription()}");
    }
}
