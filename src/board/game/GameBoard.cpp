#include "GameBoard.h"

#include "board/attacks/IAttackSystem.h"
#include "board/level/BoardSerializer.h"
#include "board/level/LevelData.h"
#include "board/systems/IBoardStability.h"
#include "foundation/random/random.h"
#include "foundation/records/type_name.h"

#include <climits>
#include <stdexcept>

namespace {
int MakeRandomSeed() { return VellumRandom().Range(0, INT_MAX); }

// Must be destroyed before the board, because it uses the board's counter.
class CountingRandom final : public IRandom {
public:
    CountingRandom(int seed, int& drawn) : random_(seed), count_(drawn) {}
    float GetNextFloat() override { return ++count_, random_.GetNextFloat(); }

    int Range(int minValue, int maxValue) override {
        return ++count_, random_.Range(minValue, maxValue);
    }

    float RangeFloat(float minValue, float maxValue) override {
        return ++count_, random_.RangeFloat(minValue, maxValue);
    }

private:
    SeededRandom random_;
    int& count_;
};
}  // namespace

GameBoard::GameBoard(const GameBoardSettings& setup, const PieceDefinitions& definitions, int seed,
                     ::LevelType levelType, IDynamicDifficultyAdjustmentFacade* dda,
                     std::optional<int> attemptSeed)
    : setup_(setup),
      seed_(seed < 0 ? MakeRandomSeed() : seed),
      levelType_(levelType),
      dda_(dda),
      attemptSeed_(attemptSeed ? *attemptSeed : MakeRandomSeed()),
      pieces_(definitions, *this, cells_) {}

GameBoard::~GameBoard() {
    Destroy();
    while (!systems_.empty()) systems_.pop_back();  // later systems refer to earlier ones
}

ISystem& GameBoard::AddSystem(std::unique_ptr<ISystem> system) {
    if (auto* const tickable = dynamic_cast<ITickableSystem*>(system.get()))
        tickableSystems_.push_back(tickable);
    return *systems_.emplace_back(std::move(system));
}

void GameBoard::LoadBoard(std::shared_ptr<const LevelData> levelData) {
    levelData_ = std::move(levelData);
    BoardSerializer::SetBoardData(pieces_, levelData_->boardData);
    for (auto* const system : FindSystemsImplementing<ILevelDataLoadingSystem>())
        system->LoadLevelData(*levelData_);
    OnBoardLoaded.Raise(*this);
}

void GameBoard::Start() {
    for (const auto& system : systems_) system->Start();
    OnStart.Raise(*this);
}

void GameBoard::Tick() {
    TickBegins.Raise();
    ++frameCount_;
    for (ITickableSystem* const system : tickableSystems_) system->Tick();
    logicRunner_.Step();
    TickEnds.Raise();
}

void GameBoard::Destroy() {
    if (std::exchange(destroyed_, true)) return;
    for (auto* const system : FindSystemsImplementing<IDestructorSystem>()) system->OnDestroy();
    OnDestroy.Raise(*this);
    logicRunner_.Terminate();  // exit handlers can still use the whole board
}

std::unique_ptr<IRandom> GameBoard::CreateRandom() {
    return std::make_unique<CountingRandom>(seed_, randomNumberCount_);
}

std::unique_ptr<IRandom> GameBoard::CreateAttemptRandom() {
    return std::make_unique<CountingRandom>(attemptSeed_, randomNumberCount_);
}

void GameBoard::RunLogic(Routine routine) {
    if (!destroyed_) logicRunner_.Run(std::move(routine), StepOnce::Yes);
}

template <class T> static T& GetRequired(const GameBoard& board) {
    if (T* const found = board.GetSystem<T>()) return *found;
    throw std::logic_error("The board has no " + NameOf(typeid(T)) + " yet");
}

MovesTracker& GameBoard::MovesTracker() { return GetRequired<::MovesTracker>(*this); }
IBoardStability* GameBoard::Stability() { return GetSystem<IBoardStability>(); }
IAttackSystem& GameBoard::Attacking() { return GetRequired<IAttackSystem>(*this); }
