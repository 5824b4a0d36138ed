/*
 * Checks that the game's data fits together and that the rules built on it give the expected
 * numbers. Tests that need the database share one DataManager through the lazy Store, so whatever
 * they add to its lists has to be taken out again. The others work on records they make
 * themselves, for attributes, ratings and positions.
 */
using System.Numerics;
using System.Reflection;

namespace Touchline.Tests;

/// <summary>The game's tables as a match gets them.</summary>
public sealed class TableTests
{
    /// <summary>
    /// Opened once, by the first test that reads it, and then kept for the rest of the class.
    /// </summary>
    static readonly Lazy<DataManager> Store = new(() =>
    {
        Loop.Reset();
        return DataManager.Open();
    });

    [Fact]
    public void Every_settings_class_has_its_asset()
    {
        var classes = typeof(EngineSettings).Assembly.GetTypes().Where(type => !type.IsAbstract && IsSettings(type.BaseType)).ToList();
        // Without a lower limit, a search that finds nothing would pass the check below.
        Assert.True(classes.Count >= 25);
        // Current is a static member of the generic base class, and reflection finds it from the
        // derived class only with FlattenHierarchy.
        Assert.All(classes, type => Assert.NotNull(type.GetProperty("Current", BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy)!.GetValue(null)));

        static bool IsSettings(Type? type) =>
            type != null && (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(SerializedSingletonScriptable<>) || IsSettings(type.BaseType));
    }

    [Fact]
    public void Every_formation_has_eleven_places_with_the_keeper_first()
    {
        // ParametersCount ends the enum and is no formation itself, which is why asking for it
        // must throw.
        for (var formation = Formations._4_4_2; formation < Formations.ParametersCount; formation++)
        {
            var positions = FormationRules.GetTeamFormation(formation).Positions;
            Assert.Equal(11, positions.Distinct().Count());
            // Field positions are single bits. This picks out the keeper and anything that is no
            // single bit, and only one keeper may remain.
            Assert.Equal([Positions.GK], positions.Where(position => position == Positions.GK || !BitOperations.IsPow2((int)position)));
            Assert.Equal(Positions.GK, positions[0]);
            // GetPosition has only to return; a position without an entry fails the test by
            // throwing.
            Assert.All(positions, position => FormalPositioning.Current.GetPosition(position));
        }
        Assert.Throws<NotImplementedException>(() => FormationRules.GetTeamFormation(Formations.ParametersCount));
    }

    /// <summary>
    /// An exact place such as CB_L loses its side. A combination of base positions stays whole, and
    /// a value without any bit means the keeper.
    /// </summary>
    [Theory]
    [InlineData(Positions.CB_L, Positions.CB)]
    [InlineData(Positions.LMF, Positions.LMF)]
    [InlineData(Positions.CB | Positions.ST, Positions.CB | Positions.ST)]
    [InlineData((Positions)0, Positions.GK)]
    public void Exact_positions_lead_to_a_base_position(Positions position, Positions expected) =>
        Assert.Equal(expected, PositionRules.GetBasePosition(position));

    [Fact]
    public void Every_league_club_fields_eleven_who_can_start_a_match()
    {
        // Clubs with CountryID 0 belong to no league and needn't have a full side.
        var clubs = Store.Value.ListClubData.FindAll(club => club.CountryID != 0);
        Assert.Equal(60, clubs.Count);
        foreach (var club in clubs)
        {
            var team = DataManager.CreateSimulation(club, null);
            Assert.Equal(Enumerable.Range(1, 11), team.Players.Select(player => player.IndexTeam));
            Assert.All(team.Players, player => Assert.Equal(PositionRules.GetBasePosition(player.Position), player.FavoritePosition));
            // 36 is the length of a GUID written with its dashes.
            Assert.All(team.Players, player => Assert.Equal((36, 3), (player.playerData!.GuidID.Length, player.playerData.TacticDatas.Count)));
            // Substitutes have no place in the line-up, so their IndexTeam is 0.
            Assert.Equal((7, 0), (team.SubPlayers.Count, team.SubPlayers.Sum(player => player.IndexTeam)));
            Assert.InRange(team.Overall, 70, 90);
            Assert.Equal(team.TeamName, DatabaseService.LoadTeam(club).TeamName);
            Assert.All([DatabaseService.LoadTeam(club).HomeKit, DatabaseService.LoadTeam(club).AwayKit], kit => Assert.NotNull(kit.KitMaterial));
        }
        Assert.Equal(11, Store.Value.clubEndless!.Players.Count);
    }

    [Fact]
    public void A_users_club_wears_its_own_colours()
    {
        // Opens the store before the images are used, in case this test is the first to run.
        Assert.NotNull(Store.Value);
        var images = ImagesHelper.Instance;
        Assert.Equal((20, 16, 16), (images.Kits.Length, images.teamsLogo.Length, images.colors.Length));
        Assert.All(images.Kits, kit => Assert.NotNull(kit.PreviewTexture));
        Assert.All(images.teamsLogo, logo => Assert.NotNull(logo.TeamLogoMaterial));

        // Remembered to show that colouring the user's kit leaves the shared kit 3 as it was. Only
        // the first colour is chosen here, so the second comes from the kit.
        var shared = images.Kits[3].Color1;
        var team = DatabaseService.LoadTeam(new() { Name = "Owls", IndexHomeKit = 3, IndexHomeKitColor1 = 5, TeamLogo = 2 });
        Assert.Equal((images.colors[5], images.Kits[3].Color2, shared), (team.HomeKit.Color1, team.HomeKit.Color2, images.Kits[3].Color1));
        Assert.Same(images.teamsLogo[2], team.TeamLogo);
    }

    [Fact]
    public void Bots_get_a_new_eleven_for_the_same_places()
    {
        var store = Store.Value;
        // The club gets a list of its own, but the players in it are the store's own records.
        store.myClub = new() { ID = 9999, Players = [.. store.ListClubData[0].Players] };
        // Copied now, because CreateBotClub puts other players into the club.
        Positions[] places = [.. store.myClub.Players.Select(player => player.FavoritePosition)];
        int trained = store.ListPlayerData.Sum(player => player.tranning_shooting), known = store.ListPlayerData.Count;
        store.CreateBotClub();

        Assert.Equal(places, store.myClub.Players.Select(player => player.FavoritePosition));
        Assert.Equal(Enumerable.Range(1, 11), store.myClub.Players.Select(player => player.IndexTeam));
        // Nobody may be picked twice. A player is told apart by his ID together with his club's.
        Assert.Equal(11, store.myClub.Players.Select(player => (player.playerID, player.clubID)).Distinct().Count());
        Assert.All(store.myClub.Players, player => Assert.InRange(player.MoveSkills.Count - player.SelMoveSkills.Count, 3, 16));
        Assert.InRange(store.userData.LeagueChampion.Count, 2, 4);

        // The eleven new players were added at the end of the shared list and are taken out again.
        // The sum then shows that the training of the older records hasn't changed.
        store.ListPlayerData.RemoveRange(known, 11);
        Assert.Equal(trained, store.ListPlayerData.Sum(player => player.tranning_shooting));
    }

    [Fact]
    public void Tables_name_only_what_the_match_knows()
    {
        // Nothing is asserted inside: an unknown name fails the test because ParseEnum throws. The
        // names are split at the dashes as an item's lists are.
        Assert.All(Store.Value.ItemDBList!.Where(item => item.Group == 4), item =>
        {
            Assert.All(item.Attrib.Split('-'), boost => Helper.ParseEnum<eAtrribEquip>(boost));
            Assert.All(item.Animation.Split('-'), clip => Helper.ParseEnum<PlayerAnimatorVariable>(clip));
        });
        Assert.All(Store.Value.listCelebration, cele => Helper.ParseEnum<PlayerAnimatorVariable>(cele.Name!));
        Assert.Contains(Store.Value.PlayerSkills, skill => skill.attrib == eSkillPlayerAtrib.PenaltyFoul);
    }

    /// <summary>
    /// Agility counts 0.7 and shooting 0.8, with the fraction dropped: 81 gives 64.8 and so 64. For
    /// 90 x 0.7 the result is 63 only in single precision, so a change to double would lower it to
    /// 62.
    /// </summary>
    [Theory]
    [InlineData(80, 90, 56, 72)]
    [InlineData(90, 81, 63, 64)] // 62.99 in double precision
    public void Agility_and_shooting_are_cut_off(int agility, int shooting, int actualAgility, int actualShooting)
    {
        var player = new MatchPlayer(9, new() { agility = agility, shooting = shooting, shootPower = 120, Crossing = 75 }, Positions.ST);

        Assert.Equal((actualAgility, actualShooting), (player.ActualAgility, player.ActualShooting));
        // A shootPower of 120 is held to 100. Crossing counts half, and 37.5 is cut to 37.
        Assert.Equal((100, 37), (player.Player.shootPower, player.ActualCrossing));
    }

    [Fact]
    public void Ratings_round_halves_to_the_even_neighbour()
    {
        var team = new TeamEntry { Formation = Formations._4_4_2 };
        for (int i = 0; i < 11; i++) team.Players[i] = Rated(i == 10 ? 76 : 70);
        Assert.Equal((70, 71), (team.Players[0].Overall, team.Overall));

        var striker = Rated(70);
        striker.FavoritePosition = Positions.ST;
        (striker.team, team.Players[1]) = (team, striker);
        // In the line-up the place decides: index 1 of a 4-4-2 is LB, whatever he likes best. On
        // the bench his favourite position counts again.
        Assert.Equal(Positions.LB, striker.Position);
        (team.Players[1], team.SubPlayers) = (Rated(70), [striker]);
        Assert.Equal(Positions.ST, striker.Position);

        var clone = team.Clone();
        // The copied players must point to the copy, or their positions would be looked up in the
        // old team. The skills, however, are shared by both teams.
        Assert.All(clone.Players, player => Assert.Same(clone, player.team));
        Assert.Same(team.skills, clone.skills);

        // With equal attributes a weighted mean is that same number, so the position doesn't
        // affect the rating.
        static PlayerEntry Rated(int all) => new()
        {
            strength = all, acceleration = all, topSpeed = all, dribbleSpeed = all, jump = all, tackling = all, ballKeeping = all, passing = all,
            longBall = all, agility = all, shooting = all, shootPower = all, positioning = all, reaction = all, ballControl = all
        };
    }

    /// <summary>
    /// The keeper's reaction comes out ten below the level, 84 for 94, while both fitness values
    /// take the level itself.
    /// </summary>
    [Theory]
    [InlineData(60, 50)] // never less
    [InlineData(94, 84)]
    public void Level_makes_attributes(int level, int reaction)
    {
        var keeper = new PlayerData { FavoritePosition = Positions.GK, statsPercent = level }; // keepers need reaction 100
        keeper.InitStats();
        Assert.Equal((reaction, level, (float)level), (keeper.reaction, keeper.Fitness, keeper.CurFitness));
    }

    [Fact]
    public void Roles_decide_what_is_drawn()
    {
        var back = new PlayerData();
        var stats = new PlayerData.PlayerStats();
        back.GenerateStatsForRole(ref stats, Positions.RB, 50, 90);
        // A right back drawn between 50 and 90 gets the lower limit for tackling but 65 for
        // shooting, and his fitness is the lower limit too.
        Assert.Equal((50, 65, 50f), (back.tackling, back.shooting, back.CurFitness));
        back.GenerateStatsForRole(ref stats, Positions.CB_L, 70, 90);
        // For the centre back tackling is drawn at random, so only its range is known. Passing and
        // shooting stay at the lower limit of 70.
        Assert.InRange(back.tackling, 70, 90);
        Assert.Equal((70, 70), (back.passing, back.shooting));
    }
}
