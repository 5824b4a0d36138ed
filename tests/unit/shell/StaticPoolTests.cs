/*
 * Checks how a StaticPool shares out a fixed set of three rows among values. Set turns each letter
 * of a string into a Value and waits for the pool, and Shown writes the rows in their order, a
 * letter for an active row and a dash for a free one.
 */
namespace Touchline.Tests;

public class StaticPoolTests
{
    sealed record Value(string Name) : IUnique<Value>
    {
        public bool IsSame(Value other) => Name == other.Name;
    }

    sealed class Row : Component, IStaticPoolMember<Value>
    {
        /// <summary>
        /// Hides the inherited property, so that the flag follows the pool's two Mark calls alone.
        /// </summary>
        public new bool IsActive { get; private set; }
        public Value? Member { get; private set; }
        public void MarkAsActive() => IsActive = true;
        public void MarkAsDeactive() => IsActive = false;

        public Task SetMember(Value? member)
        {
            Member = member;
            return Task.CompletedTask;
        }
    }

    readonly StaticPool<Row, Value> _pool;

    public StaticPoolTests()
    {
        _ = new TestScene();
        var holder = new SceneObject("Rows");
        _pool = new("", holder);
        for (int i = 0; i < 3; i++) _pool.Add(new SceneObject($"{i}", holder).Add<Row>());
    }

    void Set(string names) => _pool.SetMembers([.. names.Select(letter => new Value($"{letter}"))]).GetAwaiter().GetResult();

    string Shown => string.Concat(_pool.Members.Select(row => row.IsActive ? row.Member!.Name : "-"));

    [Fact]
    public void Rows_keep_their_values_and_free_ones_are_used_again()
    {
        Set("abb"); // equal values share a row
        Assert.Equal("ba-", Shown);
        Set("bc");
        // The b stays in the first row, and c takes the second, which a has left.
        Assert.Equal("bc-", Shown);
        Set("");
        Assert.Equal("---", Shown);
    }

    [Fact]
    public void Free_rows_come_in_turn()
    {
        var first = _pool.Get();
        // The turn moves on with each call though no row is marked active, and wraps round to the
        // first.
        Assert.Same(_pool.Members[1], first);
        Assert.Same(_pool.Members[2], _pool.Get());
        Assert.Same(_pool.Members[0], _pool.Get());
        foreach (var row in _pool.Members) row.MarkAsActive();
        Assert.Null(_pool.Get());
    }
}
