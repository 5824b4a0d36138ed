/*
 * Maps one purchase to the iap table, with the buyer, the pack, the price, the time and a status.
 */
using LinqToDB;
using LinqToDB.Mapping;

namespace Touchline;

/// <summary>A purchase. User, pack and time together name it.</summary>
[Table("iap")]
public sealed class IAP
{
    /// <summary>
    /// The database numbers the rows. The key therefore doesn't stop the same purchase from being
    /// inserted twice; that takes a search by user, pack and time.
    /// </summary>
    [Column, PrimaryKey, Identity] public int id { get; set; }
    [Column(DataType = DataType.VarChar, Length = 45), NotNull] public string idUser { get; set; } = null!;
    [Column(DataType = DataType.VarChar, Length = 45), NotNull] public string username { get; set; } = null!;
    [Column(DataType = DataType.VarChar, Length = 45), NotNull] public string idpack { get; set; } = null!;
    [Column] public double price { get; set; }
    [Column(DataType = DataType.VarChar, Length = 45), NotNull] public string time { get; set; } = null!;
    [Column] public int status { get; set; }
}
