/*
 * Connects picture addresses with the code that paints them: loaders registered at start take the
 * last part of an address, hand it to FlagPainter or Crest, and answer null for names that these
 * don't know.
 */
using System.Runtime.CompilerServices;
using Turf;

namespace Touchline;

/// <summary>
/// Pictures that are painted when somebody asks for them: flags ("flags/DE") and crests in chosen colours
/// ("Logos/Swiss-Sea-swallow-SR-7A1435-9AD0EE-FFFFFF").
/// </summary>
static class IdentityPictures
{
    const int FlagWidth = 112, FlagHeight = 84;

    /// <summary>
    /// The flag book is read at the first request for a flag, not while the module starts.
    /// </summary>
    static readonly Lazy<FlagPainter> Flags = new(() => new(FlagBook.Read(Content.Resource<string>("flags/flags") ?? "")));

#pragma warning disable CA2255 // this assembly is the application; the engine finds the pictures by address
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void Register()
    {
        Content.Register("flags/", file => Flags.Value.Knows(NameOf(file)) ? Texture.Painted(FlagWidth, FlagHeight, canvas => Flags.Value.Paint(canvas, NameOf(file), FlagWidth, FlagHeight)) : null);
        Content.Register("Logos/", file => Crest.Read(NameOf(file))?.ToTexture());
        // A sprite asks for the texture at its own address, so it shows what the painters above
        // make.
        foreach (string folder in new[] { "flags/", "Logos/" })
            Content.Register(folder, static file => Content.Resource<Texture>(file.Address) is { } texture ? new Sprite(texture, NameOf(file)) : null);
    }

    static string NameOf(ContentFile file) => file.Address[(file.Address.LastIndexOf('/') + 1)..];
}
