/*
 * Checks who is hit by an attack, how much damage is done and which events are raised. Attacks on
 * a cell are made through a scope and wait for the next tick, while direct hits take effect at
 * once. A scope stands for one action and remembers what it has already hit. The results are read
 * from pictures, where the number after "*" is the hit points left, or from a story that joins the
 * events into one text. Several tests hold pieces busy to see what a hit may still do to them.
 */
#include "board/BoardFrom.h"
#include "board/attacks/AttackSystem.h"
#include "board/attacks/Health.h"

#include <gtest/gtest.h>

namespace {
// Hit types can be combined with |, and a combined hit needs a piece that takes all of its types.
constexpr HitType click = HitType::Click, power = HitType::Power, neighbor = HitType::Neighbor;

// Records the hit events of the attack system and of the piece, each with its damage.
struct HitStory {
    // The first, third and fourth events come from the attack system and so tell of hits on any
    // piece of the board. Only "felt" belongs to the given piece.
    HitStory(IAttackSystem& attacking, Piece& piece) {
        Listen(attacking.PieceHit, "hit");
        Listen(piece.WasHit, "felt");
        Listen(attacking.PieceLethalHit, "lethal");
        Listen(attacking.PieceWasHit, "done");
    }

    void Listen(Event<const HitInfo&>& event, const std::string& name) {
        // The handlers hold this, so a story must not be copied or moved while it listens.
        kept.push_back(event.Connect([this, name](const HitInfo& hit) {
            text += name + " " + std::to_string(hit.damage) + ", ";
        }));
    }

    // Emptying the text makes the next check see only the events that came after this one.
    std::string Take() { return std::exchange(text, ""); }

    std::string text;
    std::vector<Connection> kept;
};

struct Held final : IBusyState {};
}  // namespace

// The number of an attack picks one of two scopes. Two power attacks from one scope take a crate
// from 2 hit points to 1 and leave the floor alone, while attacks from two scopes destroy the
// crate. A block has 4 hit points and counts every hit, even from one scope, so three attacks
// leave 1.
TEST(Attacks, ReachTheRightPieceOfACell) {
    struct Attack {
        int action;
        HitType type;
    };
    const struct {
        std::string_view rule, before;
        std::vector<Attack> attacks;
        std::string_view after;
        MatchColors colour = MatchColors::None;
    } cases[] = {
        {"each action hits once and spares the layers below",
         "1\n\n1 = floor + crate",
         {{1, power}, {1, power}},
         "1\n\n1 = floor + crate*1"},
        {"another action hits again",
         "1\n\n1 = floor + crate",
         {{1, power}, {2, power}},
         "1\n\n1 = floor"},
        {"unless the piece takes all hits",
         "11\n21\n\n1 = (block)\n2 = block",
         {{1, power}, {1, neighbor}, {1, power}},
         "11\n21\n\n1 = (block)\n2 = block*1"},
        {"hits that don't affect a piece reach the next layer",
         "1\n\n1 = floor + R",
         {{1, neighbor}},
         "R"},
        {"unless the piece shields the layers below",
         "1\n\n1 = h + cover",
         {{1, click}},
         "1\n\n1 = h + cover"},
        {"a hit of two types must match both", "R", {{1, click | power}}, "R"},
        {"and this piece takes both", "h", {{1, click | power}}, "."},
        {"a hit without a type hits any piece", "R", {{1, HitType::None}}, "."},
        {"a component can refuse a hit",
         "1\n\n1 = floor + glass HitByColourState{\"c\":1}",
         {{1, neighbor}},
         "1\n\n1 = glass HitByColourState{\"c\":1}",
         MatchColors::Blue},
        {"and accept others",
         "1\n\n1 = floor + glass HitByColourState{\"c\":1}",
         {{1, neighbor}},
         "1\n\n1 = floor",
         MatchColors::Red},
    };
    for (const auto& [rule, before, attacks, after, colour] : cases) {
        const Board board = BoardFrom({before});
        const AttackScope first = board->Attacking().CreateAttackScope(colour);
        const AttackScope second = board->Attacking().CreateAttackScope(colour);
        for (const auto& [action, type] : attacks)
            (action == 1 ? first : second).AttackCell({0, 0}, type);
        // AttackCell only puts the attack in a queue, so the board must look the same until the
        // tick.
        EXPECT_EQ(PictureOf(board), before) << rule;
        TickOnce(board);
        EXPECT_EQ(PictureOf(board), after) << rule;
    }
}

// Each attacked cell makes the handler attack the one to its right. An attack made while others
// are being resolved is left for the next tick, so one piece goes per tick. If it were resolved
// right away, the whole row would vanish in the first tick.
TEST(Attacks, ChainedAttacksWaitForTheNextTick) {
    const Board board = BoardFrom({"RGB"});
    IAttackSystem& attacking = board->Attacking();
    const AttackScope scope = attacking.CreateAttackScope();
    const Connection kept = attacking.CellAttacked.Connect(
        [&](const CellAttackInfo& attack) { scope.AttackCell(attack.at + Coord::Right, power); });
    scope.AttackCell({0, 0}, power);
    for (const std::string_view picture : {".GB", "..B", "..."}) {
        TickOnce(board);
        EXPECT_EQ(PictureOf(board), picture);
    }
}

TEST(Attacks, NothingHappensAtDisabledLocations) {
    struct AllClosed final : IDisabledCellPredicate {
        bool closed = true;
        bool IsCellDisabled(const Cell*) const override { return closed; }
        bool IsLocationDisabled(Coord) const override { return closed; }
    } predicate;
    const Board board = BoardFrom({"R"});
    // While the location is closed, all three ways of attacking are refused when they're called,
    // so nothing is left over for the tick.
    board->Cells().RegisterDisabledCellPredicate(predicate);
    const AttackScope scope = board->Attacking().CreateAttackScope();
    int attacks = 0;
    const Connection kept =
        board->Attacking().CellAttacked.Connect([&](const CellAttackInfo&) { ++attacks; });
    scope.AttackCell({0, 0}, power);
    scope.DirectHitCell({0, 0}, power);
    scope.DirectHit(board.At(0, 0));
    TickOnce(board);
    EXPECT_EQ(attacks, 0);

    predicate.closed = false;
    scope.AttackCell({0, 0}, power);
    predicate.closed = true;  // before the attack is resolved
    TickOnce(board);
    // The attack was accepted while the location was open, so its event is still raised, but the
    // piece isn't hit.
    EXPECT_EQ(attacks, 1);
    EXPECT_EQ(PictureOf(board), "R");
}

TEST(Attacks, AttackersCanSetTheDamage) {
    struct OneForCratesTwoForOthers final : PieceComponent, ICustomAttackDamage {
        int GetDamage(const Piece& target) const override {
            return target.Definition().id == "crate" ? 1 : 2;
        }
    };
    PieceDefinition::Components components;
    components.push_back(std::make_unique<OneForCratesTwoForOthers>());
    const PieceDefinition definition("ram", std::move(components));
    const Board board = BoardFrom({"#11", "321", "", "1 = (block)", "2 = block", "3 = crate"});
    // The attacker never gets a cell on the board. It only brings the component that decides the
    // damage, and it uses the definition above, which therefore has to live longer.
    Piece ram(definition, board, -1);
    const AttackScope scope = board->Attacking().CreateAttackScope();
    for (const int x : {0, 1}) scope.DirectHitCell({x, 0}, power, &ram);
    // The hits land without a tick: the crate goes from 2 to 1 and the block from 4 to 2. The
    // legend is numbered by first appearance from the top left, so the crate is now 2 and the
    // block 3.
    EXPECT_EQ(PictureOf(board), "#11\n231\n\n1 = (block)\n2 = crate*1\n3 = block*2");
}

TEST(Hits, EventsAreRaisedInOrder) {
    const Board board = BoardFrom({"1", "", "1 = crate"});
    Piece& crate = board.At(0, 0);
    HitStory story(board->Attacking(), crate);
    const AttackScope scope = board->Attacking().CreateAttackScope();
    scope.DirectHit(crate);
    EXPECT_EQ(story.Take(), "hit 1, felt 1, done 1, ");
    // Direct hits ignore the piece's hit types, and one scope can hit a piece directly more than
    // once.
    scope.DirectHit(crate, {0, 0}, click, nullptr);
    // The second hit takes the last of the crate's 2 hit points. The lethal event comes after the
    // piece has felt the hit and before the hit is done.
    EXPECT_EQ(story.Take(), "hit 1, felt 1, lethal 1, done 1, ");
    scope.DirectHit(crate);  // it has no cell any more
    EXPECT_EQ(story.Take(), "");
}

// A busy piece with the flag can be damaged down to its last hit point but not killed, and a piece
// without the flag isn't damaged at all.
TEST(Hits, OfABusyPieceNeverKill) {
    GameAssets();
    auto definitions = PieceDefinitions::Read(
        "{ tough: { Health: { hitPoints: 3, allowNonDeadlyDamageWhileBusy: true } },"
        "  plain: { Health: { hitPoints: 3 } } }");
    ASSERT_TRUE(definitions) << definitions.error();
    const GameBoardSettings noSettings;
    const Board board(std::make_unique<GameBoard>(noSettings, *definitions, 1));
    board->AddSystem(std::make_unique<AttackSystem>(board->Cells()));
    board->LoadBoard(*LevelFromPicture("12\n\n1 = tough\n2 = plain"));
    for (const int x : {0, 1}) board.At(x, 0).Busyness().Set(std::make_shared<Held>());
    HitStory story(board->Attacking(), board.At(0, 0));
    for (const int x : {0, 1, 0}) board->Attacking().DirectHit({&board.At(x, 0), 5, {}});
    // Of the 5 damage only 2 is done, which leaves 1 of 3 hit points. The second hit on the same
    // piece has nothing left to take, so it raises no events, and neither does the hit on "plain".
    EXPECT_EQ(story.Take(), "hit 2, felt 2, done 2, ");
    EXPECT_EQ(PictureOf(board), "12\n\n1 = tough*1\n2 = plain");
}

// Die() is called while the piece is busy, so the death has to wait until the state is cleared.
// The first attack still finds the piece, without a lethal event because it's already dying.
TEST(Hits, FindADyingPieceOnlyBeforeItsDelay) {
    const Board board = BoardFrom({"1", "", "1 = floor + slow"});
    Piece& slow = board.At(0, 0);
    slow.Busyness().Set(std::make_shared<Held>());
    slow.Die();
    slow.Busyness().Clear<Held>();
    HitStory story(board->Attacking(), slow);
    const auto hit = [&] { board->Attacking().CreateAttackScope().AttackCell({0, 0}, power); };
    hit();
    TickOnce(board);  // attacks are resolved before the death continues
    EXPECT_EQ(story.Take(), "hit 1, felt 1, done 1, ");
    hit();
    TickOnce(board);
    // The story hears hits on every piece, so an empty text also means that the attack didn't go
    // through to the floor.
    EXPECT_EQ(story.Take(), "");
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(PictureOf(board), "1\n\n1 = floor");
}

// The crate starts with 0 hit points left. A hit of 0 damage leaves that number unchanged, so
// HitPointsChanged isn't raised, but the piece still dies.
TEST(Health, ZeroDamageKillsPiecesWithoutHealth) {
    const Board board = BoardFrom({"1", "", "1 = crate*0"});
    Piece& crate = board.At(0, 0);
    int changes = 0;
    crate.KeepConnection(
        crate.GetState<HealthState>()->HitPointsChanged.Connect([&](int, int) { ++changes; }));
    board->Attacking().DirectHit({&crate, 0, {}});
    EXPECT_EQ(changes, 0);
    EXPECT_EQ(PictureOf(board), ".");
}
