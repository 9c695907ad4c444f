#include "board/BoardFrom.h"
#include "board/model/ColorableState.h"
#include "board/model/PieceLocks.h"
#include "board/model/StaticMultiCellLayout.h"
#include "board/sources/DropperContainer.h"

#include <gtest/gtest.h>

namespace {
struct Noted : StateBase<Noted> {
    int value = 0;
    void Members(MemberList& m) override { m("value", value); }
};

struct NotedToo : StateBase<NotedToo, Noted> {};

struct Gliding final : IBusyState, IMovementBusyState {
    Coord ComingFrom() const override { return {}; }
    Coord Destination() const override { return {}; }
    float PositionNormalized() const override { return 0; }
};

struct Paused final : IBusyState {};

std::string ErrorOf(const auto& deed) {
    try {
        deed();
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}
}  // namespace

TEST(PieceStates, AreFoundByExactlyTheirClass) {
    const Board board = BoardFrom({"R"});
    PieceStateCollection& states = board.At(0, 0).States();
    const std::size_t before = states.IterateStates().size();
    Noted& first = states.AddState<Noted>();
    EXPECT_EQ(&states.AddState<Noted>(), &first);
    EXPECT_EQ(first.Owner(), &board.At(0, 0));
    EXPECT_FALSE(states.HasState<NotedToo>());

    NotedToo& derived = states.AddState<NotedToo>();
    EXPECT_EQ(states.GetState<NotedToo>(), &derived);
    EXPECT_EQ(states.GetState<Noted>(), &first);
    EXPECT_EQ(states.GetStateImplementing<Noted>(), &first);

    auto second = std::make_unique<Noted>();
    second->value = 2;
    states.AddState(std::move(second));
    EXPECT_EQ(states.GetState<Noted>(), &first);
    states.RemoveState<Noted>();
    EXPECT_EQ(states.GetState<Noted>()->value, 2);
    states.RemoveState<Noted>();
    EXPECT_FALSE(states.HasState<Noted>());
    states.RemoveState<Noted>();
    EXPECT_EQ(states.IterateStates().size(), before + 1);
}

TEST(PieceStates, StatesOfComponentsCanBeStored) {
    for (const auto& definition : GameAssets().definitions.IterateDefinitions())
        for (const auto& component : definition->IterateComponents()) {
            const StateClass* const state = component->RuntimeDataType();
            const bool neverChanges = state == &StaticMultiCellState::StaticClass() ||
                                      state == &DropperContainerState::StaticClass();
            if (state && !neverChanges)
                EXPECT_NE(state->make()->StoredId(), "")
                    << definition->id << " has a state without a Kinds<RuntimeState>::Add";
        }
}

TEST(PieceStates, OverwritingKeepsThePlace) {
    const Board board = BoardFrom({"R"});
    PieceStateCollection& states = board.At(0, 0).States();
    states.AddState<Noted>();
    states.AddState<NotedToo>();
    auto next = std::make_unique<Noted>();
    const RuntimeState* const expected = next.get();
    const std::size_t place = states.IterateStates().size() - 2;
    states.OverwriteState(std::move(next));
    EXPECT_EQ(states.IterateStates()[place].get(), expected);
    EXPECT_EQ(expected->Owner(), &board.At(0, 0));
}

TEST(PieceStates, AreCopiedWithTheirValuesButWithoutListeners) {
    ColorableState original;
    int changes = 0;
    const Connection kept = original.ColorChanged.Connect([&] { ++changes; });
    original.SetColors(MatchColors::Blue);
    original.SetColors(MatchColors::Blue);
    EXPECT_EQ(changes, 1);

    const auto copy = original.CreateCopy();
    EXPECT_TRUE(copy->CompareValues(original));
    static_cast<ColorableState&>(*copy).SetColors(MatchColors::Red);
    EXPECT_EQ(changes, 1);
    EXPECT_FALSE(copy->CompareValues(original));
    EXPECT_THROW((void)copy->CompareValues(HitByColourState()), std::bad_cast);
}

TEST(PieceBusyness, AllowsOneBusyStateAtATime) {
    PieceBusyness busyness;
    int changes = 0;
    const Connection kept = busyness.BusyStateChanged.Connect([&] { ++changes; });
    EXPECT_EQ(busyness.GetBusyReason(), "");
    EXPECT_EQ(ErrorOf([&] { busyness.Clear<IBusyState>(); }), "Busy state already cleared");

    busyness.Set(std::make_shared<Gliding>());
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(busyness.IsBusyWithOtherThan<Paused>());
    EXPECT_FALSE(busyness.IsBusyWithOtherThan<IMovementBusyState>());
    EXPECT_EQ(ErrorOf([&] { busyness.Set(std::make_shared<Paused>()); }),
              "Already busy with BusyState:Gliding");
    EXPECT_NE(ErrorOf([&] { busyness.Clear<Paused>(); }).find("with current busy state Gliding"),
              std::string::npos);
    busyness.Clear<IMovementBusyState>();
    EXPECT_EQ(changes, 2);

    PieceLocks owner, other;
    EXPECT_TRUE(busyness.TryAcquireLock(owner));
    EXPECT_FALSE(busyness.TryAcquireLock(other));
    EXPECT_FALSE(busyness.IsBusyWithOtherThan<Paused>());
    EXPECT_EQ(ErrorOf([&] { busyness.Set(std::make_shared<Paused>()); }),
              "Already busy with Lock:PieceLocks");
    EXPECT_FALSE(busyness.TryReleaseLock(other));
    EXPECT_TRUE(busyness.TryReleaseLock(owner));
    EXPECT_FALSE(busyness.IsBusy());
    EXPECT_EQ(changes, 2);
}

TEST(PieceLocks, ReleaseOnlyWhatWasIdleBefore) {
    const Board board = BoardFrom({"1RG", "", "1 = floor + B"});
    Piece &blue = board.At(0, 0), &red = board.At(1, 0), &green = board.At(2, 0);
    red.Busyness().Set(std::make_shared<Gliding>());
    {
        PieceLocks locks;
        for (Piece* const piece : {&blue, &red, &green, &red, static_cast<Piece*>(nullptr)})
            locks.LockPiece(piece);
        EXPECT_EQ(locks.IterateLockedPieces().size(), 3u);
        EXPECT_TRUE(blue.IsBusy());

        locks.UnlockPiecesAt({0, 0}, board->Cells());
        EXPECT_FALSE(blue.IsBusy());
        locks.UnlockPiece(&red);
        EXPECT_TRUE(red.IsBusy());
        EXPECT_TRUE(green.IsBusy());
    }
    EXPECT_FALSE(green.IsBusy());
}
