/*
 * Fetches pictures as coroutines and keeps them in ImagesHelper's caches, keyed by address. Club
 * badges come from the game's own content, other textures from the web, and the result goes to an
 * action, on which the TextureView overload builds. The Picture overload makes sprites and has a
 * cache of its own.
 */
using System.Collections;
using Turf;

namespace Touchline;

// Pictures by web address. Run these on a component; a failed one leaves its target as it is.
public static partial class Helper
{
    const string LogoMark = "kickvault/logo"; // club badges come with the game

    public static IEnumerator DownloadImage(string MediaUrl, Action<Texture> action)
    {
        var cache = ImagesHelper.CacheTextures;
        if (MediaUrl.Contains(LogoMark))
        {
            if (!cache.ContainsKey(MediaUrl))
            {
                // An address ending in kickvault/logo/12.png leads to Logos/12.
                string address = "Logos/" + Path.GetFileNameWithoutExtension(MediaUrl);
                if (Content.Resource<Texture>(address) is { } logo) cache[MediaUrl] = logo;
                else Log.Error($"There is no badge {address}");
            }
        }
        else
        {
            var request = Web.GetPicture(MediaUrl);
            yield return request;
            // TryAdd keeps an earlier texture, so the lookup below hands out the one stored first.
            if (request.Picture is { } picture) cache.TryAdd(MediaUrl, picture);
            else
            {
                Log.Error(request.Error);
                yield break;
            }
        }
        // A missing badge was not cached, so the action isn't called for it.
        if (cache.TryGetValue(MediaUrl, out var texture)) action(texture);
    }

    public static IEnumerator DownloadImage(string MediaUrl, TextureView img) => DownloadImage(MediaUrl, texture =>
    {
        // The view may have gone while the picture was loading.
        if (img.IsPresent()) img.Texture = texture;
    });

    public static IEnumerator DownloadImage(string MediaUrl, Picture img)
    {
        var request = Web.GetPicture(MediaUrl);
        yield return request;
        if (request.Picture is not { } picture)
        {
            Log.Error(request.Error);
            yield break;
        }
        // A sprite already made for the address is reused, and the new picture is left aside.
        if (!ImagesHelper.CacheSprites.TryGetValue(MediaUrl, out var sprite)) ImagesHelper.CacheSprites[MediaUrl] = sprite = new(picture, MediaUrl);
        if (img.IsPresent()) img.Override = sprite;
    }
}
