/*
 * Finds the logic for a pair of power pieces and runs it on the board. DoCombo looks up the pair,
 * counts it in the stats, prepares a new logic and raises ComboStarted. RunComboLogic then runs it
 * to its end and raises ComboFinished. Both share one Combo, and runningLogics_ holds the logics
 * in progress.
 */
#include "PowerComboSystem.h"

#include "ComboLogicFactories.h"
#include "board/model/Cell.h"
#include "board/systems/IGameBoard.h"
#include "board/systems/IStatsTrackingSystem.h"
#include "foundation/fibers/routine.h"

#include <algorithm>

// The factories fetch other systems from the board right here, so those must already exist.
// statsTrackingSystem may be null.
PowerComboSystem::PowerComboSystem(IGameBoard& gameBoard, IStatsTrackingSystem* statsTrackingSystem)
    : gameBoard_(gameBoard),
      statsTrackingSystem_(statsTrackingSystem),
      random_(gameBoard.CreateRandom()),
      definitions_{
          {"v", "h", RocketToRocketFactory(gameBoard)},
          {"v", "v", RocketToRocketFactory(gameBoard)},
          {"h", "h", RocketToRocketFactory(gameBoard)},
          {"s", "h", SeekerToAnyFactory(gameBoard)},
          {"s", "b", SeekerToAnyFactory(gameBoard)},
          {"s", "v", SeekerToAnyFactory(gameBoard)},
          {"m", "v", MagicToRocketFactory(gameBoard)},
          {"m", "b", MagicToBombFactory(gameBoard)},
          {"m", "h", MagicToRocketFactory(gameBoard)},
          {"m", "s", MagicToSeekerFactory(gameBoard)},
          {"m", "m", MagicToMagicFactory(gameBoard)},
          {"s", "s", SeekerToSeekerFactory(gameBoard)},
          {"b", "b", BombToBombFactory(gameBoard)},
          {"b", "v", BombToRocketFactory(gameBoard)},
          {"b", "h", BombToRocketFactory(gameBoard)},
      } {}

bool PowerComboSystem::ComboDefinition::Matches(std::string_view a, std::string_view b) const {
    return (a == type0 && b == type1) || (a == type1 && b == type0);
}

auto PowerComboSystem::FindDefinition(const Piece& a, const Piece& b) const
    -> const ComboDefinition* {
    const auto found = std::ranges::find_if(definitions_, [&](const ComboDefinition& definition) {
        return definition.Matches(a.Definition().id, b.Definition().id);
    });
    return found != definitions_.end() ? &*found : nullptr;
}

// Everything that a combo needs until it ends.
struct PowerComboSystem::Combo {
    const ComboLogicInput input;
    const std::unique_ptr<IComboLogic> logic;
    // Must stay the last member, because it refers to the other two and members are initialised in
    // order. A Combo can't be copied elsewhere for the same reason.
    const ComboEventInfo info{*logic, input};
};

void PowerComboSystem::DoCombo(Piece* moved, Piece* partner) {
    if (!moved || !partner || !moved->Cell() || !partner->Cell()) return;
    const ComboDefinition* const definition = FindDefinition(*moved, *partner);
    if (!definition) return;
    if (statsTrackingSystem_) {
        // Uses the table's order, not the player's: "h" moved onto "v" still counts as "v_h".
        const std::string pair =
            std::string(definition->type0) + "_" + std::string(definition->type1);
        statsTrackingSystem_->AddToStat(StatsCategory::Combos, pair, 1);
    }
    const ComboLogicInput input{moved, partner, partner->Cell()->coord, moved->Cell()->coord};
    const std::shared_ptr<Combo> combo(new Combo{input, definition->comboLogicFactory()});
    // Comes before the event, so that listeners find a rocket logic's State already filled.
    combo->logic->Prepare(combo->input);
    ComboStarted.Raise(combo->info);
    gameBoard_.RunLogic(RunComboLogic(combo));
}

// Takes the pointer by value, which keeps the combo alive after DoCombo has returned.
Routine PowerComboSystem::RunComboLogic(std::shared_ptr<Combo> combo) {
    runningLogics_.push_back(combo->logic.get());
    co_yield combo->logic->Run();
    // Done before the event, so listeners that ask HasLogicRunning don't count this combo.
    std::erase(runningLogics_, combo->logic.get());
    ComboFinished.Raise(combo->info);
}

void PowerComboSystem::Members(MemberList& m) {
    auto running = int(runningLogics_.size());
    m("combos", running);
}
