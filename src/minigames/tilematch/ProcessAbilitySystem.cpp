/*
 * Carries out what the abilities of a cloth do when cloths are taken or an undo puts one back.
 * ProcessAbility() marks the cloth, skips abilities that are ignored or completed, and starts the
 * others as tasks that the caller can wait for. Their routines share the counters, conditions and
 * links in the cloth's data, and a drawer and its cloths find each other through those links.
 * Effects beyond the cloth itself go out through signals, the helper or the level result.
 */
#include "ProcessAbilitySystem.h"

#include "foundation/fibers/fiber_helper.h"

#include <cmath>

namespace tiles {
using enum TileAbility;

void Append(Tasks& all, Tasks more) { std::ranges::move(more, std::back_inserter(all)); }

// Null for plain cloths, which do nothing, and for bombs, which only have a counter.
ProcessAbilitySystem::Execute ProcessAbilitySystem::Find(TileAbility ability) {
    using System = ProcessAbilitySystem;
    switch (ability) {
        case CheckConditionAbility: return &System::CheckCondition;
        case FrozenAbility: return &System::Frozen;
        case GluedAbility: return &System::Glued;
        case GoldAbility: return &System::Gold;
        case NormalAbility: return nullptr;
        case TimeBombAbility: return nullptr;
        case LockAbility: return &System::Lock;
        case GeneratorAbility: return &System::Generator;
        case UnlockAbility: return &System::Unlock;
        case UndoAbility: return &System::Undo;
        case TriggerGenerateAbility: return &System::TriggerGenerate;
    }
    return nullptr;
}

Tasks ProcessAbilitySystem::ProcessAbility(TileController& tile, const TileList& selected,
                                           const std::vector<TileAbility>& ignoreAbility) {
    tile.UpdateTileState(TileState::BeingExecuted);
    Tasks begun;
    // A copy, so that the loop doesn't depend on the cloth's own list while abilities run.
    // HasCompleted() is still asked afresh before each one.
    const std::vector<TileAbility> abilities = tile.Data.TileAbilities;
    for (const TileAbility ability : abilities) {
        if (Contains(ignoreAbility, ability) || tile.Data.HasCompleted(ability)) continue;
        if (const Execute execute = Find(ability))
            begun.push_back(tasks_.Start((this->*execute)(&tile, selected)));
    }
    return begun;
}

// ---------------------------------------------------------------- what holds a cloth
static bool IsConditionMet(TileDataState& data, const AbilityCondition& condition,
                           const TileList& selected) {
    const auto isScissors = [&selected](const TileController* tile) {
        return tile->Data.Has(UnlockAbility) && Contains(selected, tile);
    };
    const auto isReady = [](const TileController* partner) {
        return !partner->Data.Has(GluedAbility) ||
               std::ranges::all_of(partner->Data.AbilityConditions, [](const auto& one) {
                   // The partner's own glued condition is left out. Otherwise two glued cloths
                   // would each wait for the other to be met first.
                   return one.ability == GluedAbility || one.isMet;
               });
    };
    switch (condition.ability) {
        case LockAbility:
            // Once met, this stays met, even when the scissors are no longer among the selected
            // cloths.
            return condition.isMet || std::ranges::any_of(data.LinkedTiles, isScissors);
        case GluedAbility: return std::ranges::all_of(data.LinkedTiles, isReady);
        case FrozenAbility: {
            const int* const counter = data.FindCounter(FrozenAbility);
            // Met one step before the counter runs out: 2 still holds the cloth, but 1 doesn't, as
            // the next cloth taken brings it to 0 in Frozen().
            return !counter || *counter < 2;
        }
        default: return true;
    }
}

Routine ProcessAbilitySystem::CheckCondition(TileController* tile, TileList selected) {
    for (AbilityCondition& condition : tile->Data.AbilityConditions)
        condition.isMet = IsConditionMet(tile->Data, condition, selected);
    co_return;
}

// A starched ("frozen") cloth softens each time that another cloth is taken.
Routine ProcessAbilitySystem::Frozen(TileController* tile, TileList selected) {
    int* const counter = tile->Data.FindCounter(FrozenAbility);
    // A cloth that is itself taken doesn't soften. For others, 2 becomes 1 and only the effect
    // plays, while 1 becomes 0 and the ability is completed after the effect. A cloth without a
    // counter counts as soft.
    if (counter && !Contains(selected, tile)) --*counter;
    const bool isSoft = !counter || *counter == 0;
    co_yield tile->TriggerAbilityFx(FrozenAbility);
    if (!isSoft) co_return;
    tile->Data.Complete(FrozenAbility);
    std::erase_if(tile->Data.AbilityCounterStates,
                  [](const auto& one) { return one.ability == FrozenAbility; });
}

Routine ProcessAbilitySystem::Glued(TileController* tile, TileList selected) {
    if (Contains(selected, tile)) co_yield tile->TriggerAbilityFx(GluedAbility);
}

Routine ProcessAbilitySystem::Gold(TileController* tile, TileList) {
    // Started as a task of its own, so this ability is done at once and whoever waits for it
    // doesn't wait for the effect.
    tasks_.Start(tile->TriggerAbilityFx(GoldAbility));
    co_return;
}

// ---------------------------------------------------------------- locks and scissors
static bool IsBeside(Vector3 a, Vector3 b) { return a.y == b.y && std::abs(a.x - b.x) == 1; }

// Neighbours that are taken together only count once.
Routine ProcessAbilitySystem::Lock(TileController* tile, TileList selected) {
    const auto isNeighbour = [tile](const TileController* other) {
        return IsBeside(other->Data.MapPos, tile->Data.MapPos);
    };
    int* const counter = tile->Data.FindCounter(LockAbility);
    if (counter && std::ranges::none_of(selected, isNeighbour)) co_return;
    // Without a counter the lock opens right away. With a counter of 2, taking the cloths on both
    // sides together leaves 1, and the lock stays shut.
    if (!counter || --*counter == 0) tile->Data.Complete(LockAbility);
    tasks_.Start(tile->TriggerAbilityFx(LockAbility));
}

static bool IsNearby(const TileController& tile, const TileController& lock) {
    const Vector3 a = tile.Data.MapPos, b = lock.Data.MapPos;
    // A cloth linked to a drawer is near a lock only diagonally, others only in the same row. For
    // a lock at x 4, y 2, a plain cloth at 3, 2 is near; one linked to a drawer is near at 3, 3
    // but not at 3, 2.
    if (!FindLinked(tile.Data, GeneratorAbility)) return IsBeside(a, b);
    return std::abs(a.x - b.x) == 1 && std::abs(a.y - b.y) == 1;
}

static bool IsOnTheTable(const TileController& tile) {
    // Cloths that are BeingExecuted or BeingCollected still count as on the table.
    return tile.Data.TileState != TileState::Collected && tile.Data.TileState != TileState::Popped;
}

int ProcessAbilitySystem::CountNeighbours(const TileController& lock) const {
    return int(std::ranges::count_if(gameManager_.TotalTileControllerOnMap,
                                     [&lock](const TileController& tile) {
                                         return IsOnTheTable(tile) && IsNearby(tile, lock);
                                     }));
}

// Scissors don't open a lock that is covered. If too few neighbours are left to open it, the level
// is lost.
Routine ProcessAbilitySystem::Unlock(TileController* tile, TileList selected) {
    if (!Contains(selected, tile)) co_return;
    for (TileController& lock : gameManager_.TotalTileControllerOnMap) {
        if (!IsOnTheTable(lock) || !lock.Data.Has(LockAbility) || !IsNearby(*tile, lock)) continue;
        const int* const counter = lock.Data.FindCounter(LockAbility);
        // The scissors are BeingExecuted and so are still counted, hence the - 1. With a counter
        // of 2, three neighbours leave two, which is enough; two neighbours leave one, and the
        // level is lost.
        if (!counter || !lock.Data.IsCovered || CountNeighbours(lock) - 1 >= *counter) continue;
        levelResult_.EndGame({.IsWin = false, .PlayOnType = PlayOnType::Undo});
        co_return;
    }
}

// ---------------------------------------------------------------- drawers
Routine ProcessAbilitySystem::Generator(TileController* tile, TileList) {
    const int* const counter = tile->Data.FindCounter(GeneratorAbility);
    // A drawer gives nothing while it's linked to a cloth with TriggerGenerateAbility.
    // TriggerGenerate() removes that link when the cloth is taken.
    if (!counter || *counter <= 0 || FindLinked(tile->Data, TriggerGenerateAbility)) co_return;
    signalContainer_.GenerateTileSignal.Raise(*tile);
    // The counter is looked up again because listeners have just run and may have changed the
    // cloth's data.
    if (--*tile->Data.FindCounter(GeneratorAbility) == 0) tasks_.Start(RemoveGenerator(tile));
    co_yield tile->TriggerAbilityFx(GeneratorAbility);
}

// Nothing can be put back into the drawer while it's disappearing.
Routine ProcessAbilitySystem::RemoveGenerator(TileController* generator) {
    ++gameManager_.ClosingDrawers;
    // Leaving the routine lowers the count again. Until then, IsAnyMoving() reports the drawer as
    // moving, which covers the wait before Pop().
    co_yield OnExit([this] { --gameManager_.ClosingDrawers; });
    generator->Data.Complete(GeneratorAbility);
    tileHelper_.RefreshTile(*generator);
    co_yield FiberHelper::Wait(0.75f);
    generator->Pop();
}

Routine ProcessAbilitySystem::TriggerGenerate(TileController* tile, TileList selected) {
    if (!Contains(selected, tile)) co_return;
    // Only the drawer forgets the cloth. The cloth keeps its link to the drawer, which Undo() and
    // IsNearby() look for later.
    if (TileController* const generator = FindLinked(tile->Data, GeneratorAbility))
        std::erase(generator->Data.LinkedTiles, tile);
}

// ---------------------------------------------------------------- undo
// If the cloth came out of a drawer, the next one has to go back in. A cloth that was next to the
// table isn't in its drawer's way.
Routine ProcessAbilitySystem::Undo(TileController* tile, TileList) {
    tileHelper_.OnBackToMap(tile->Data);
    TileController* const generator = FindLinked(tile->Data, GeneratorAbility);
    if (generator && tile->Data.GroupType != GroupType::Returned)
        signalContainer_.RevertTileGeneratedSignal.Raise(*generator, *tile);
    // Bombs among the touchable cloths get one step back.
    for (TileController* const other : gameManager_.TopLayerTiles)
        if (int* const steps = other->Data.FindCounter(TimeBombAbility)) ++*steps;
    co_return;
}
}  // namespace tiles
