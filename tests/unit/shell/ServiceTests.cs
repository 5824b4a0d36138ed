namespace Touchline.Tests;

public class ServiceTests
{
    readonly TestScene _scene = new();

    [Fact]
    public void Store_sells_what_it_was_told_of()
    {
        var buyer = new Buyer();
        PurchaseStore.Open(["gems_1"], buyer);
        Assert.Null(buyer.Store); // never inside the call
        _scene.Step();
        buyer.Store!.Buy("gems_1");
        buyer.Store.Buy("unknown");
        _scene.Step();

        Assert.Equal(["gems_1", "unknown: ProductUnavailable"], buyer.Heard);
    }

    sealed class Buyer : IPurchaseListener
    {
        public readonly List<string> Heard = [];
        public PurchaseStore? Store;

        public void OnInitialized(PurchaseStore store) => Store = store;
        public void OnInitializeFailed(string reason) => Heard.Add(reason);
        public void ProcessPurchase(string productId) => Heard.Add(productId);
        public void OnPurchaseFailed(string productId, string reason) => Heard.Add($"{productId}: {reason}");
    }
}
