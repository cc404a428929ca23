/*
 * Builds one TrainPosUI for each training slot and renews them together. Init fills posList before
 * the first RefreshAll; slots and the detail panel call RefreshAll again after a change.
 */
namespace Lampshore.Game;

/// <summary>The inn's yard with its three training slots.</summary>
public sealed class TrainHeroPanel() : ScreenPanel<TrainHeroPanel>("train", "TrainHeroPanel")
{
    public readonly List<TrainPosUI> posList = [];

    public override void Init(UiComponent component)
    {
        base.Init(component);
        SetUIAttribute(fullUI: true, canbeHiden: true);
        openAct = TrainHeroGuide.StartInYard;
        Ui.AddAccountBar(gcom.Component("account"));
        // Ids count from 1, since they name the child components as well as the saved slots.
        for (int id = 1; id <= Trainings.Slots; id++)
        {
            var slot = new TrainPosUI(id);
            slot.Init(gcom.Component($"{id}"));
            posList.Add(slot);
        }
        RefreshAll();
        SetFocusRow(posList.Select(slot => slot.Button)).backBtn = Bind("CloseBtn", Close);
        // A panel opened on top may have begun or ended a training, so the slots are read again on
        // the way back.
        control.onPanelBack = RefreshAll;
    }

    public void RefreshAll() => posList.ForEach(slot => slot.Refresh());
}
