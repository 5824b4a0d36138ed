/*
 * Checks the purchase store and the analytics log. Buyer plays the game's part as listener and
 * writes purchases and failures into one list, so a test compares their order too. The store
 * answers in a later frame, which is why the scene is stepped after Open and again after Buy.
 */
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
        buyer.Store.Buy("gems_1");
        // An id that was not given to Open is reported through the listener with a reason, after
        // the two good purchases.
        buyer.Store.Buy("unknown");
        _scene.Step();

        Assert.Equal(["gems_1", "gems_1", "unknown: ProductUnavailable"], buyer.Heard);
    }

    [Fact]
    public void Store_without_products_fails_to_start()
    {
        var buyer = new Buyer();
        PurchaseStore.Open([], buyer);
        _scene.Step();

        // Comparing a pair checks both halves of the failure: no store was handed over, and
        // exactly one reason was heard.
        Assert.Equal((null, "NoProductsAvailable"), (buyer.Store, Assert.Single(buyer.Heard)));
    }

    [Fact]
    public void Events_keep_numbers_as_numbers_and_no_address()
    {
        Analytics.LogEvent("sign_in", ("user_name", "kim@example.org"));
        Analytics.LogEvent("Purchased", ("username", "Kim"), ("price", 4.99));

        // Lines are counted from the top, so the log has to be empty when this test begins. The
        // price must stand without quotes, as a number.
        string[] lines = File.ReadAllLines(Path.Combine(AppData.Folder, Analytics.FileName));
        Assert.DoesNotContain("example", lines[0]);
        Assert.EndsWith("""
            "name":"Purchased","values":{"username":"Kim","price":4.99}}
            """, lines[1]);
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
