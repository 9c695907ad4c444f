#include "board/view/board/BoardEffect.h"
#include "engine/motion/figure.h"
#include "foundation/log/recorded_log.h"

// Must come after the includes above, see ShownBoard.h.
#include "ShownBoard.h"
#include "board/attacks/Health.h"
#include "board/attacks/IAttackSystem.h"
#include "board/blockers/ConsecutiveBlocker.h"
#include "board/goals/PieceCollectedForGoalState.h"
#include "board/matching/MatchStates.h"
#include "board/power/PowerPieceContainer.h"
#include "board/power/PowerPieceStates.h"
#include "board/spawning/ReplacePiece.h"
#include "board/view/board/IVisualOutline.h"
#include "board/view/pieces/VisualInvalidInputs.h"

namespace {
constexpr const char* playable = "RGBG\nGRRB\nBGGR\n";

// Most tests look at the piece at the lower left.
struct ShownPieces : ShownBoard {
    ShownPieces() {
        goals = {{"n", 99}};
        for (const char* const effect : {"Hit", "End", "Torn", "Gone"})
            looks[effect] = "{ world: true, BoardEffect: { duration: 1000 } }";
    }

    void SetLook(const std::string& piece, const std::string& components) {
        looks["GameBoard/Pieces/" + piece] = "{ world: true, VisualPiece: {}, " + components + " }";
    }

    void ShowAtTheLowerLeft(const std::string& piece) {
        Show("RGBG\nGRRB\n1GGR\n\n1 = " + piece, "");
    }

    Piece& ThePiece() { return *Rules().Pieces().GetMainPieceAt({0, 0}, CellsFilter::AllCells); }

    void Hit(int damage) {
        Piece& piece = ThePiece();
        piece.WasHit.Raise({.piece = &piece, .damage = damage});
    }

    void Attack(HitType type, MatchColors colours) {
        Rules().Attacking().CreateAttackScope(colours).DirectHitCell({0, 0}, type);
        Frames(1);
    }

    // The names of all effects, in the order in which they were added.
    std::string Effects() {
        std::string names;
        for (const auto* const effect : shown->Owner().FindAllBelow<BoardEffect>())
            names += effect->Owner().name + " ";
        return names;
    }
};

constexpr const char* figure = ", children: { Look: { Figure: { figure: \"f\" } } }";

// The animations are recognized by their lengths.
struct ShownFigure : ShownPieces {
    ShownFigure() {
        looks["Figures/f"] =
            "{ parts: [{ name: \"a\" }], animations: { idle: { length: 1 }, "
            "spawn: { length: 0.2 }, hit: { length: 0.3 }, low: { length: 0.4 }, "
            "fall: { length: 0.5, events: [{ time: 0.1 }, { time: 0.3 }] } } }";
    }

    std::string Plays() {
        const auto entry = Look({0, 0}).FindBelow<Figure>()->Current(0);
        constexpr const char* names[] = {"", "", "spawn", "hit", "low", "fall"};
        const int length = entry ? int(entry->Length() * 10 + 0.5f) : 0;
        return length == 10 ? "idle" : names[length];
    }
};
}  // namespace

TEST_F(ShownFigure, ReactsToWhatHappensToItsPiece) {
    Show(playable, "",
         std::string("VisualSkeldaReactions: { skelda: \"Look\", idle: \"idle\", "
                     "spawn: \"spawn\", hit: \"hit\", gravity: \"fall\" }") +
             figure);
    VisualPiece& look = *Look({0, 0}).Find<VisualPiece>();
    const auto appear = [&] {
        ThePiece().Busyness().Set(std::make_shared<SpawnDropAnimationBusyState>());
        ThePiece().Busyness().Clear<SpawnDropAnimationBusyState>();
        Frames(2);
    };
    const auto fall = [&] {
        look.StartedFalling.Raise();
        Frames(2);
    };
    Frames(2);
    EXPECT_EQ(Plays(), "idle");
    fall();
    Frames(100);
    EXPECT_EQ(Plays(), "fall") << "it lasts as long as the fall";
    look.Landed.Raise();
    Frames(8);
    EXPECT_EQ(Plays(), "fall") << "its last part is the landing";
    Frames(5);
    EXPECT_EQ(Plays(), "idle");

    appear();
    fall();
    EXPECT_EQ(Plays(), "spawn") << "a fall doesn't interrupt it";
    Frames(15);
    EXPECT_EQ(Plays(), "idle");
    appear();
    Hit(0);
    Frames(2);
    EXPECT_EQ(Plays(), "hit") << "a hit interrupts it";
    fall();
    EXPECT_EQ(Plays(), "fall") << "after a hit, it reacts to falls again";
}

TEST_F(ShownFigure, AnimationDependsOnTheHitsLeft) {
    const std::string names = ": [{ hitPoints: 2, animName: \"low\" }] }";
    SetLook("crate", "VisualSkeldaHealthInitializer: { skelda: \"Look\", healthSkeldaStates" +
                         names + figure);
    SetLook("chest", "VisualSkeldaHitStates: { skelda: \"Look\", animationNames" + names + figure);
    SetLook("glass",
            "VisualHealthBasedSkeldaReactions: { skelda: \"Look\", idle: \"idle\", hit: \"hit\", "
            "hitHealthStateReactions" +
                names + figure);
    const struct {
        const char* piece;
        std::string before, after;
    } cases[] = {{"crate*2", "low", "low"}, {"crate*3", "", ""},        {"chest*3", "", "low"},
                 {"chest*4", "", ""},       {"glass*3", "idle", "low"}, {"glass*4", "idle", "hit"}};
    for (const auto& [piece, before, after] : cases) {
        ShowAtTheLowerLeft(piece);
        Frames(1);
        EXPECT_EQ(Plays(), before) << piece;
        Hit(1);
        Frames(2);
        EXPECT_EQ(Plays(), after) << piece;
    }
}

TEST_F(ShownPieces, ARockShowsTheHitsLeftAndShedsTheRest) {
    const std::string rock =
        "hitStates: [\"A\", \"B\", \"C\"], hitEffect: \"Hit\", destroyEffect: \"End\", "
        "hitStateRemovalEffects: [\"Torn\", \"\", \"Gone\"] }, children: { A: {}, B: {}, C: {} }";
    SetLook("crate", "VisualRock: { " + rock);
    SetLook("glass", "VisualRock: { mode: \"Layered\", " + rock);
    const struct {
        const char* piece;
        int damage;
        std::string before, after, effects;
    } cases[] = {{"crate*3", 1, "  C", " B ", "Gone Hit "},
                 {"crate*5", 1, "  C", "  C", "Hit "},
                 {"crate*1", 1, "A  ", "", "Torn End "},
                 {"glass*2", 1, "AB ", "A  ", "Hit "},
                 {"glass*3", 3, "ABC", "", "Torn Gone End "}};
    for (const auto& [piece, damage, before, after, effects] : cases) {
        ShowAtTheLowerLeft(piece);
        const auto seen = [&] {
            std::string names;
            for (const char* const name : {"A", "B", "C"})
                names += Look({0, 0}).FindNodes(name).front()->ActiveSelf() ? name : " ";
            return names;
        };
        EXPECT_EQ(seen(), before) << piece;
        Hit(damage);
        if (!after.empty()) EXPECT_EQ(seen(), after) << piece;
        EXPECT_EQ(Effects(), effects) << piece;
    }
}

// These pieces fly to their goal, or become part of something new.
TEST_F(ShownPieces, SomePiecesEndWithoutABurst) {
    const std::string burst = "VisualNormalPiece: { deathEffect: \"End\"";
    SetLook("crate", burst + " }");
    SetLook("glass", burst + ", ignoreDeathEffectOnPowerPieceMerge: true }");
    const struct {
        const char* what;
        std::function<void(PieceStateCollection&)> mark;
        std::string effects, ifMergesAreIgnored;
    } cases[] = {
        {"destroyed", [](auto&) {}, "End ", "End "},
        {"collected", [](auto& s) { s.template AddState<PieceCollectedForGoalState>(); }, "", ""},
        {"swapped", [](auto& s) { s.template AddState<RemovedByMagicSwapState>(); }, "", ""},
        {"merged", [](auto& s) { s.template AddState<RemovedByPowerPieceMerge>(); }, "End ", ""},
    };
    for (const auto& [what, mark, effects, ifMergesAreIgnored] : cases)
        for (const bool ignored : {false, true}) {
            ShowAtTheLowerLeft(ignored ? "glass" : "crate");
            mark(ThePiece().States());
            Rules().Pieces().Remove(ThePiece());
            EXPECT_EQ(Effects(), ignored ? ifMergesAreIgnored : effects) << what;
        }
}

TEST_F(ShownPieces, ShardsDontCoverTheReplacementPiece) {
    looks["End"] =
        "{ world: true, PieceShards: { duration: 1000, piece: \"Shrinking\" }, "
        "children: { Shrinking: { active: false, Sprite: {} } } }";
    SetLook("crate",
            "VisualNormalPiece: { sprite: \"Look\", deathEffect: \"End\" }, "
            "children: { Look: { Sprite: {} } }");
    for (const bool isReplaced : {false, true}) {
        ShowAtTheLowerLeft("crate");
        if (isReplaced)
            ReplacePiece(Rules().Pieces(), "n", {0, 0});
        else
            Rules().Pieces().Remove(ThePiece());
        EXPECT_EQ(shown->Owner().FindNodes("Shrinking").front()->ActiveSelf(), !isReplaced);
    }
}

TEST_F(ShownPieces, AMarkIsSeenForItsTimeOrUntilItIsTakenAway) {
    Show(playable, "",
         "VisualNormalPiece: { sprite: \"Look\", outline: \"Outline\", overlay: \"Overlay\" }, "
         "children: { Look: { Sprite: {}, children: { Outline: { active: false, Sprite: {} }, "
         "Overlay: { active: false, Sprite: {} } } } }");
    auto& marks = *Look({0, 0}).Find<IVisualOutline>();
    const auto isSeen = [&](const char* name) {
        return Look({0, 0}).FindNodes(name).front()->ActiveSelf();
    };
    marks.BeginToShowFullEffect(0.2f, 0.4f);
    Frames(8);
    EXPECT_FALSE(isSeen("Outline")) << "it waits for the delay";
    Frames(6);
    EXPECT_TRUE(isSeen("Outline"));
    marks.ShowOverlayOnly(Curve::Linear(0, 1, 0.2f, 1));
    Frames(2);
    EXPECT_FALSE(isSeen("Outline"));
    EXPECT_TRUE(isSeen("Overlay"));
    Frames(12);
    EXPECT_FALSE(isSeen("Overlay"));
    marks.BeginToShowFullEffect(0, 10);
    Frames(2);
    marks.RemoveOutline();
    EXPECT_FALSE(isSeen("Outline"));
}

TEST_F(ShownPieces, SecondTapDuringAShakeRestoresTheAngle) {
    const std::string curve = "{ keys: [{}, { time: 0.5, value: 20 }, { time: 1 }] }";
    Show(playable,
         "VisualInvalidInputs: { eulerShakeZDuration: 0.2, eulerShakeZCurve: " + curve + " }",
         "InvalidInputShake: { pivot: \"Look\", duration: 0.2, zEulerCurve: " + curve +
             " }, children: { Look: { turn: 10 } }");
    Frames(2);
    Node& pivot = *Look({0, 0}).FindNodes("Look").front();
    const Quaternion rest = pivot.rotation;
    for (int tap = 0; tap < 2; ++tap) {
        Rules().Input().InvalidTap.Raise({0, 0});
        Frames(5);
        EXPECT_NE(pivot.rotation, rest);
    }
    Frames(20);
    EXPECT_EQ(pivot.rotation, rest);
    EXPECT_EQ(Look({0, 0}).FindAllBelow<InvalidInputShake>().size(), 1u) << "it must use its own";
}

// ---------------------------------------------------------------- special blockers
TEST_F(ShownFigure, ALampBurnsWhileOneHitIsLeft) {
    looks["Figures/f"] =
        "{ parts: [{ name: \"a\" }], animations: { turning_on: { length: 0.2 }, "
        "idle_on: { length: 0.4 }, turning_off: { length: 0.3 }, idle_off: { length: 0.5 } } }";
    SetLook("lamp",
            "VisualConsecutiveBlocker: { skeletonAnimation: \"Look\", blockOnParticles: \"Light\", "
            "destroyEffect: \"End\" }, children: { Look: { Figure: { figure: \"f\" } }, "
            "Light: { active: false } }");
    ShowAtTheLowerLeft("lamp");
    Piece& lamp = ThePiece();
    const auto set = [&](int hitPoints) {
        lamp.GetState<HealthState>()->SetHitPoints(hitPoints);
        lamp.GetState<ConsecutiveBlockerState>()->StateChanged.Raise();
        Frames(1);
    };
    const auto seen = [&] {
        return Plays() + (Look({0, 0}).FindNode("Light")->ActiveSelf() ? ", lit" : "");
    };
    EXPECT_EQ(seen(), "hit") << "this length is turning_off";
    set(1);
    EXPECT_EQ(seen(), "spawn, lit");
    Frames(12);
    EXPECT_EQ(seen(), "low, lit");
    set(3);
    EXPECT_EQ(seen(), "low, lit") << "there is no animation for 3";
    set(2);
    EXPECT_EQ(seen(), "hit");
    lamp.Die();
    EXPECT_EQ(Effects(), "End ");
}

TEST_F(ShownPieces, MirrorShowsItsDamageAndItsEnd) {
    SetLook("mirror",
            "VisualMirror: { hitStates: [\"A\", \"B\"], hitParticles: \"Torn\", "
            "destroyParticles: \"End\", glowParticles: \"Gone\" }, children: { A: {}, B: {} }");
    ShowAtTheLowerLeft("mirror*2");
    Node& look = Look({0, 0});
    EXPECT_FALSE(look.FindNode("A")->ActiveSelf());
    Attack(HitType::Power, MatchColors::None);
    EXPECT_EQ(Effects(), "Torn ");
    EXPECT_TRUE(look.FindNode("A")->ActiveSelf());
    Attack(HitType::Neighbor, MatchColors::Red);
    EXPECT_EQ(Effects(), "Torn Gone ");
    ShowAtTheLowerLeft("mirror");
    Attack(HitType::Power, MatchColors::None);
    EXPECT_EQ(Effects(), "End ");
}

TEST_F(ShownPieces, ACushionLosesThePinsThatWereHit) {
    std::string items, nodes;
    for (const std::string name : {"A", "B", "C", "D"}) {
        items += "{ itemSkelda: \"" + name + "\", effectPivot: \"" + name + "\" }, ";
        nodes += name + ": { Figure: {} }, ";
    }
    SetLook("pincushion",
            "VisualColoredItems: { hitEffectPrefab: \"Hit\", destroyEffectPrefab: "
            "\"End\", minShakeDuration: 0.3, items: [" +
                items + "] }, children: { " + nodes + "}");
    RecordedLog log;
    ShowAtTheLowerLeft("pincushion ColoredItemsState{\"it\":[1,1,4]}");
    EXPECT_EQ(log.Take(),
              "warning Board: The \"pincushion\" at [0,0] has no skin for colour 1, so its items "
              "keep their default look\n");
    const auto seen = [this] {
        std::string names;
        for (const char* const name : {"A", "B", "C", "D"})
            if (Look({0, 0}).FindNode(name)->ActiveSelf()) names += name;
        return names;
    };
    EXPECT_EQ(seen(), "ABC");
    Attack(HitType::Neighbor, MatchColors::Red);
    EXPECT_EQ(seen(), "BC");
    Attack(HitType::Neighbor, MatchColors::Blue);
    EXPECT_EQ(seen(), "B") << "the part must disappear even while it still shakes";
    EXPECT_EQ(Effects(), "Hit Hit ");
    Rules().Pieces().Remove(ThePiece());
    EXPECT_EQ(Effects(), "Hit Hit End ");
}

TEST_F(ShownPieces, ATapeIsDrawnOverItsWholeChainAndWindsBack) {
    looks["Number"] = "{ world: true, NumbersSprite: {} }";
    SetLook("tape",
            "VisualSingleDirectionRetractableBlocker: { widget: \"Tape\" }, children: { Tape: { "
            "VisualTapeMeasureWidget: { startPivot: \"Case\", endPivot: \"Turned/Tip\", "
            "middlePivot: \"Turned/Band\", flipRotatePivot: \"Turned\", "
            "numbersTemplate: \"Number\" }, children: { Case: {}, Turned: { children: { Tip: {}, "
            "Band: { Sprite: { width: 1, height: 1 } } } } } } }");
    Show("RGBG\n1123\nBGGR\n\n1 = tape RbState{\"d\":4}\n2 = tape\n3 = tape", "");
    const auto& tape = *Look({2, 1}).FindBelow<VisualTapeMeasureWidget>();
    const auto numbers = [&] {
        std::string places;
        for (auto* const number : tape.Owner().FindAllBelow<NumbersSprite>())
            places += std::to_string(int(number->Owner().position.x * 10)) + " ";
        return places;
    };
    Frames(2);
    EXPECT_FALSE(Look({0, 1}).FindBelow<VisualTapeMeasureWidget>())
        << "only the block at the root draws it";
    EXPECT_EQ(tape.Direction(), RetractableBlockerDirection::Right);
    EXPECT_EQ(tape.Length(), 3);
    EXPECT_EQ(numbers(), "20 10 ");
    Rules().Attacking().CreateAttackScope().DirectHitCell({2, 1}, HitType::Power);
    for (float before = 3; tape.Length() > 2; before = tape.Length()) {
        Frames(1);
        ASSERT_LE(tape.Length(), before);
        ASSERT_GT(tape.Length(), before - 0.25f) << "it must not jump";
    }
    Frames(2);
    EXPECT_EQ(tape.Length(), 2);
    EXPECT_EQ(numbers(), "10 ");
}

TEST_F(ShownPieces, ATapeThatBendsIsDrawnBlockByBlock) {
    SetLook(
        "tape",
        "VisualSingleDirectionRetractableBlocker: { widget: \"Tape\", bentBlocks: \"Blocks\" }, "
        "VisualMultiDirectionRetractableBlocker: { directionPivots: [{ pivot: \"Blocks/Right\", "
        "direction: \"Right\", scaleMask: \"1 0 0\" }, { pivot: \"Blocks/End\" }] }, "
        "children: { Tape: { VisualTapeMeasureWidget: {} }, "
        "Blocks: { children: { Right: {}, End: {} } } }");
    Show("RGBG\n12RB\nB3GR\n\n1 = tape RbState{\"d\":4}\n2 = tape RbState{\"d\":2}\n3 = tape", "");
    const auto seen = [this](Coord at) {
        std::string names;
        for (const char* const name : {"Tape", "Blocks/Right", "Blocks/End"})
            if (Look(at).FindNode(name)->Active()) names += std::string(name) + " ";
        return names;
    };
    EXPECT_EQ(seen({0, 1}), "Blocks/Right ");
    EXPECT_EQ(seen({1, 1}), "");
    EXPECT_EQ(seen({1, 0}), "Blocks/End ");
    Node& head = *Look({0, 1}).FindNode("Blocks/Right");
    Rules().Attacking().CreateAttackScope().DirectHitCell({1, 0}, HitType::Power);
    Frames(4);
    EXPECT_LT(head.scale.x, 0.9f);
    EXPECT_EQ(head.scale.y, 1);
}
