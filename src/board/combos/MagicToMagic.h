// Two magics: the whole board is hit, ring by ring.
#pragma once
#include "IComboLogic.h"
#include "MagicComboSettings.h"
#include "foundation/events/event.h"

class IGameBoard;
class MagicSystem;
struct ISpawnerSystem;

// Stops spawning as long as at least one combo needs that. The first combo remembers whether
// spawning was already disabled, and the last one restores that.
class SpawningPause {
public:
    explicit SpawningPause(ISpawnerSystem& spawnerSystem) : spawnerSystem_(spawnerSystem) {}
    void Begin();
    void End();

private:
    ISpawnerSystem& spawnerSystem_;
    int activeCombos_ = 0;
    bool wasDisabled_ = false;
};

enum class MagicToMagicState { Starting, Combining, Executing, Done };

class MagicToMagic final : public IComboLogic {
public:
    MagicToMagic(IGameBoard& gameBoard, const MagicToMagicComboSettings& settings,
                 const MagicSystem& magicSystem, std::shared_ptr<SpawningPause> spawningPause);

    void Prepare(const ComboLogicInput& input) override { input_ = input; }
    Routine Run() override;

    MagicToMagicState State() const { return state_; }
    int NumAttacks() const { return numAttacks_; }
    const ComboLogicInput& Input() const { return input_; }

    Event<> OnBlast;  // a wave begins

private:
    Routine RunWave();
    RecycledList<RecycledList<Coord>> GetRings() const;

    IGameBoard& gameBoard_;
    const MagicToMagicComboSettings& settings_;
    const MagicSystem& magicSystem_;
    const std::shared_ptr<SpawningPause> spawningPause_;
    const int numAttacks_;
    MagicToMagicState state_ = MagicToMagicState::Starting;
    ComboLogicInput input_;
};
