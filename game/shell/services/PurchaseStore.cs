using Turf;

namespace Touchline;

/// <summary>Hears from the store; every call comes on the main thread.</summary>
public interface IPurchaseListener
{
    void OnInitialized(PurchaseStore store);
    void OnInitializeFailed(string reason);

    /// <summary>Hand out what was bought. Returning completes the purchase: it is used up and can be bought again.</summary>
    void ProcessPurchase(string productId);
    void OnPurchaseFailed(string productId, string reason);
}

/// <summary>The store of a desktop: it sells everything it was told of and never takes money.</summary>
public sealed class PurchaseStore
{
    readonly HashSet<string> _products;
    readonly IPurchaseListener _listener;

    PurchaseStore(IEnumerable<string> products, IPurchaseListener listener) => (_products, _listener) = ([.. products], listener);

    public static void Open(IEnumerable<string> products, IPurchaseListener listener)
    {
        var store = new PurchaseStore(products, listener);
        Later.Call(0, () =>
        {
            if (store._products.Count > 0) listener.OnInitialized(store);
            else listener.OnInitializeFailed("NoProductsAvailable");
        });
    }

    public void Buy(string productId) => Later.Call(0, () =>
    {
        if (_products.Contains(productId)) _listener.ProcessPurchase(productId);
        else _listener.OnPurchaseFailed(productId, "ProductUnavailable");
    });
}
