// The data of a cloth.
#pragma once
#include "foundation/collections/contains.h"
#include "foundation/records/members.h"
#include "foundation/values/vector.h"

#include <string>
#include <vector>

namespace tiles {
class TileController;
using TileList = std::vector<TileController*>;

// What cloths can have, and what they can do.
NAMED_ENUM(TileAbility, CheckConditionAbility = 0,  // updates the cloth's conditions
           FrozenAbility = 1,                       // starched
           GluedAbility = 2,                        // basted to a neighbour
           GoldAbility = 3,                         // golden
           NormalAbility = 4,                       // plain
           TimeBombAbility = 5,                     // about to burst
           LockAbility = 6,                         // tied up
           GeneratorAbility = 7,                    // a drawer with other cloths in it
           UnlockAbility = 8,                       // has the scissors for a lock
           UndoAbility = 9,                         // put back by undo
           TriggerGenerateAbility = 10)             // in front of its drawer

// A level has two heaps that never cover each other. Cloths that a booster has taken from the tray
// and put next to the table are a third one.
enum class GroupType { Reveal, Hide, Returned };
enum class TileState {
    OnMap,
    BeingExecuted,   // its abilities are at work
    BeingCollected,  // on its way to the tray
    Collected,       // on the tray
    Popped           // has disappeared
};

struct AbilityCondition {
    TileAbility ability;
    bool isMet;
};
struct AbilityCounterState {
    TileAbility ability;
    int counter;
};
struct TileReturnedState {
    int ReturnedRow = 0, ReturnedCol = 0;  // 0 is the lowest row
};

// Where a cloth starts in a shuffle, and its new pattern.
struct ShuffleData {
    Vector3 ShufflePos;
    std::string ShuffleImgName;
    int ShuffleSortingOrder = 0;
    bool ShuffleCoverState = false;
};

struct TileDataState {
    std::vector<TileAbility> TileAbilities;           // they act in this order
    std::vector<TileAbility> CompletedAbilities;      // with NormalAbility: the player has taken it
    std::vector<AbilityCondition> AbilityConditions;  // all have to be met before it can be taken
    std::vector<AbilityCounterState> AbilityCounterStates;
    TileList LinkedTiles;     // partner, locks, scissors, drawer or what is in it
    std::string TileImgName;  // its pattern: three equal ones are sewn together
    bool IsCovered = false;
    int Layer = 0;  // 0 is the lowest; for returned cloths, their row
    tiles::GroupType GroupType = tiles::GroupType::Reveal;
    Vector3 MapPos, CollectorPos;  // where it lies on the table, and on the tray
    TileReturnedState ReturnedState;
    tiles::ShuffleData ShuffleData;
    tiles::TileState TileState = tiles::TileState::OnMap;

    bool Has(TileAbility ability) const { return Contains(TileAbilities, ability); }
    bool CanNotSelectTile() const { return Has(TileAbility::GeneratorAbility); }
    bool HasCompleted(TileAbility ability) const { return Contains(CompletedAbilities, ability); }
    void Complete(TileAbility ability);  // also removes its condition
    int* FindCounter(TileAbility ability);
    bool AreConditionsMet() const;
};

// The first linked cloth with this ability, or null.
TileController* FindLinked(const TileDataState& data, TileAbility ability);
}  // namespace tiles
