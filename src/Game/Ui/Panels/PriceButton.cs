namespace Lampshore.Game;

/// <summary>
/// Shows a price on a "Kit/Price", or on whatever has a loader "money", a text "price" and a controller "short". The price turns red
/// and back by itself, as the purse changes.
/// </summary>
public sealed class PriceButton : Component
{
    MoneyVo price;
    Controller shortage;

    public static void Show(UiComponent button, MoneyVo price)
    {
        button.Loader("money").Source = price.Icon;
        button.Text("price").Text = $"{price.count}";
        var shown = button.GetOrAdd<PriceButton>();
        shown.price = price;
        shown.shortage = button.Controller("short");
        shown.Update();
    }

    protected override void Update() => shortage.IsOn = !GameManager.IsMoneyEnough(price.type, price.count, act: false, tip: false);
}
