/*
 * Pairs each kind of action with a logic that listens to the board while recording and does the
 * same thing to a board when replaying. While recording, board events fill a data object, which
 * goes to the recorder as a step. While replaying, the registry finds the logic by the action's
 * type, and the logic calls the board's input or systems. Most logics wait for an event, but the
 * difficulty data is added once at the start, and the input gate is compared at the beginning of
 * each tick.
 */
#include "LevelRecordingActions.h"

#include "LevelRecorder.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/game/GameBoard.h"
#include "board/hints/IHintSystem.h"
#include "board/matching/PlayMove.h"
#include "board/physics/PhysicsSystem.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/regions/ScrollingBoardSystem.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "board/spawning/SpawnData.h"

namespace {
// Does what the logics have in common: it names the action type, casts the data and holds the
// connection. A derived logic only connects in StartRecording and gets data of its own type in
// Play.
template <class T> class LevelRecordingActionLogic : public ILevelRecordingActionLogic {
public:
    const std::type_info& ActionType() const override { return typeid(T); }
    // Assigning an empty connection drops the old one. For a logic that never connected, this does
    // nothing.
    void StopRecording() final { connection_ = {}; }

    void PlayAction(const LevelRecordingActionData& actionData, GameBoard& board,
                    IVisualsInputDataProvider* visuals) final {
        // The registry has compared the types before this call. Data of another type would make
        // the cast throw std::bad_cast.
        Play(dynamic_cast<const T&>(actionData), board, visuals);
    }

protected:
    virtual void Play(const T& data, GameBoard& board, IVisualsInputDataProvider* visuals) = 0;

    // The data is filled before it is handed over, because AddRecordingStep raises an event whose
    // listeners should find a complete step. Members that prepare doesn't touch keep their
    // defaults.
    template <class Prepare> static void Add(LevelRecorder& recorder, const Prepare& prepare) {
        auto data = std::make_unique<T>();
        prepare(*data);
        recorder.AddRecordingStep(std::move(data));
    }

    Connection connection_;  // to the event that is recorded
};

struct MakeMoveActionLogic final : LevelRecordingActionLogic<MakeMoveActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        // The handlers here capture the recorder by reference. That works because the recorder
        // owns the registry, and so the connection, which can't outlive it.
        connection_ = gameBoard.Input().MadeMove.Connect([&recorder](const SwapInputInfo& move) {
            Add(recorder, [&](MakeMoveActionData& data) { data.swapInput = move; });
        });
    }

    void Play(const MakeMoveActionData& data, GameBoard& board,
              IVisualsInputDataProvider*) override {
        PlayMove(board.Input(), data.swapInput, MoveSource::Recording);
    }
};

struct PlacePowerPieceActionLogic final : LevelRecordingActionLogic<PlacePowerPieceActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        // A board without this system can't raise the event, so there is nothing to record.
        // Replaying makes the same check and then does nothing.
        auto* const utility = gameBoard.GetSystem<IPowerPieceUtility>();
        if (!utility) return;
        connection_ = utility->PowerPiecePlaced.Connect([&recorder](const Piece& piece) {
            Add(recorder, [&](PlacePowerPieceActionData& data) {
                // The id and the cell are stored because a Piece belongs to one running board. The
                // piece must be on a cell when the event is raised, since Cell() is dereferenced.
                data.pieceId = piece.Definition().id;
                data.coord = piece.Cell()->coord;
            });
        });
    }

    void Play(const PlacePowerPieceActionData& data, GameBoard& board,
              IVisualsInputDataProvider*) override {
        if (auto* const utility = board.GetSystem<IPowerPieceUtility>())
            utility->PlacePowerPiece(data.pieceId, data.coord);
    }
};

struct HoldPieceActionLogic final : LevelRecordingActionLogic<HoldPieceActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        auto* const utility = gameBoard.GetSystem<IPowerPieceUtility>();
        if (!utility) return;
        connection_ = utility->PieceHeld.Connect([&recorder](Coord at, Hold hold) {
            Add(recorder, [&](HoldPieceActionData& data) {
                data.coord = at;
                // Stored as a bool and turned back in Play: Hold::Begin becomes true and then
                // Hold::Begin again, and anything else ends the hold.
                data.isHeld = hold == Hold::Begin;
            });
        });
    }

    void Play(const HoldPieceActionData& data, GameBoard& board,
              IVisualsInputDataProvider*) override {
        if (auto* const utility = board.GetSystem<IPowerPieceUtility>())
            utility->HoldPiece(data.coord, data.isHeld ? Hold::Begin : Hold::End);
    }
};

// The action carries no data, only its tick. The replaying board picks the power piece itself, so
// it finds the same one only if its state is the same as in the recorded game.
struct DetonateActionLogic final : LevelRecordingActionLogic<DetonateActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        if (auto* const utility = gameBoard.GetSystem<IPowerPieceUtility>())
            connection_ = utility->DetonationRequested.Connect(
                [&recorder] { Add(recorder, [](DetonateActionData&) {}); });
    }

    void Play(const DetonateActionData&, GameBoard& board, IVisualsInputDataProvider*) override {
        if (auto* const utility = board.GetSystem<IPowerPieceUtility>())
            utility->TryDetonateAPowerPiece();
    }
};

struct UseBoosterActionLogic final : LevelRecordingActionLogic<UseBoosterActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        auto* const boosters = gameBoard.GetSystem<IBoosterSystem>();
        if (!boosters) return;
        connection_ = boosters->OnBoosterStarted.Connect(
            [&recorder](const IBoardBooster& booster, Coord target, const auto&) {
                Add(recorder, [&](UseBoosterActionData& data) {
                    // The booster is stored by its id, which TriggerBooster takes to find it
                    // again. The event's third argument isn't recorded.
                    data.boosterType = booster.Id();
                    data.target = target;
                });
            });
    }

    void Play(const UseBoosterActionData& data, GameBoard& board,
              IVisualsInputDataProvider*) override {
        if (auto* const boosters = board.GetSystem<IBoosterSystem>())
            boosters->TriggerBooster(data.boosterType, data.target);
    }
};

// Nothing to replay here: the board needs this data before it starts, see MakeRecordedDifficulty.
struct DDAActionLogic final : LevelRecordingActionLogic<DDAActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        auto* const dda = gameBoard.DDA();
        if (!dda) return;
        const auto& retriever = dda->GetDataRetriever();
        // Added during StartRecording rather than from an event, so this step comes before those
        // of later moves.
        Add(recorder, [&](DDAActionData& data) {
            data.levelAttempts = dda->LevelAttempts();
            // The spawn data itself is stored, not just the difficulty it was looked up with, so a
            // replay doesn't depend on what that lookup returns later.
            data.attemptsDataJson =
                retriever.GetAttemptsSpawnData(dda->Difficulty())->ConvertToJson();
            data.goalDistanceDataJson =
                retriever.GetGoalDistanceSpawnData(dda->Difficulty())->ConvertToJson();
        });
    }

    void Play(const DDAActionData&, GameBoard&, IVisualsInputDataProvider*) override {}
};

struct AddMovesActionLogic final : LevelRecordingActionLogic<AddMovesActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        // LevelRecorder listens to the same event to resume its watch. This handler only stores
        // the number of moves.
        connection_ = gameBoard.MovesTracker().MovesGranted.Connect([&recorder](int moves) {
            Add(recorder, [&](AddMovesActionData& data) { data.moves = moves; });
        });
    }

    void Play(const AddMovesActionData& data, GameBoard& board,
              IVisualsInputDataProvider*) override {
        board.MovesTracker().GrantMoves(data.moves);
    }
};

struct InputGateActionLogic final : LevelRecordingActionLogic<InputGateActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        // The gate combines switches from several systems, so it is read at each tick and recorded
        // only when it changes. Input that is closed for 20 ticks gives two steps, one on closing
        // and one on opening. A gate that still has the default values at the first tick gives
        // none, which fits a replay that starts from those defaults.
        connection_ = gameBoard.TickBegins.Connect(
            [this, &gameBoard, &recorder, hints = gameBoard.GetSystem<IHintSystem>(),
             scrolling = gameBoard.GetSystem<ScrollingBoardSystem>(),
             physics = gameBoard.GetSystem<PhysicsSystem>()] {
                InputGateActionData now = ReadGate(gameBoard, hints, scrolling);
                // Set only when true. An empty optional and one that holds false compare as
                // different, so storing false would record a change that isn't one. ReadGate
                // treats hints and scrolling in the same way.
                if (physics && physics->PauseSpawning()) now.waterSpawningPaused = true;
                if (now == last_) return;
                last_ = now;
                Add(recorder, [&](InputGateActionData& data) { data = now; });
            });
    }

    static InputGateActionData ReadGate(GameBoard& gameBoard, const IHintSystem* hints,
                                        const ScrollingBoardSystem* scrolling) {
        InputGateActionData gate;
        gate.isOpen = !gameBoard.Input().IsBlockedExternally();
        // While the board masks its own input, the list is the board's doing and will come about
        // again in the replay, so it is left out.
        if (!gameBoard.Input().IsMaskedByBoard())
            gate.allowedCells = gameBoard.Input().InputWhiteList();
        if (hints && !hints->AreHintsEnabled()) gate.hasHints = false;
        if (scrolling && !scrolling->ScrollingEnabled()) gate.scrolls = false;
        return gate;
    }

    // Each step holds the whole gate, not just what changed, so every switch is set again and an
    // empty optional means its default.
    void Play(const InputGateActionData& data, GameBoard& board,
              IVisualsInputDataProvider*) override {
        data.isOpen ? board.Input().EnableInput() : board.Input().DisableInput();
        // Without stored cells, an empty list is set, which clears that of an earlier step. This
        // is skipped while the board masks itself, or the board's own list would be lost.
        if (data.allowedCells || !board.Input().IsMaskedByBoard())
            board.Input().SetInputWhiteList(data.allowedCells.value_or(std::vector<Coord>()));
        if (auto* const hints = board.GetSystem<IHintSystem>())
            hints->SetEnabledStatus(data.hasHints.value_or(true));
        if (auto* const scrolling = board.GetSystem<ScrollingBoardSystem>())
            scrolling->SetRecordedSwitch(data.scrolls.value_or(true));
        if (auto* const physics = board.GetSystem<PhysicsSystem>())
            physics->waterSpawningPaused.SetRecorded(data.waterSpawningPaused.value_or(false));
    }

    InputGateActionData last_;
};

struct TouchPuzzleActionLogic final : LevelRecordingActionLogic<TouchPuzzleActionData> {
    void StartRecording(GameBoard& gameBoard, LevelRecorder& recorder) override {
        auto* const puzzles = gameBoard.GetSystem<PhysicsPuzzleSystem>();
        if (!puzzles) return;
        connection_ = puzzles->finger.Changed.Connect([puzzles, &recorder] {
            Add(recorder, [&](TouchPuzzleActionData& data) {
                const auto& finger = puzzles->finger.Get();
                data.isDown = finger.has_value();
                // When the finger is lifted, x and y stay 0 and Play ignores them. A finger at
                // 2.5, 3 is stored as down with those numbers; lifting it is stored as not down
                // and replayed as no finger.
                if (finger) data.x = finger->x, data.y = finger->y;
            });
        });
    }

    void Play(const TouchPuzzleActionData& data, GameBoard& board,
              IVisualsInputDataProvider*) override {
        if (auto* const puzzles = board.GetSystem<PhysicsPuzzleSystem>())
            puzzles->finger.SetRecorded(data.isDown ? std::optional(Vector2{data.x, data.y})
                                                    : std::nullopt);
    }
};

// Gives every logic a maker of the same signature, so that they fit in one table.
template <class Logic> std::unique_ptr<ILevelRecordingActionLogic> MakeLogic() {
    return std::make_unique<Logic>();
}

// A new kind of action must be added here. Otherwise it is neither recorded nor replayed, and no
// error tells of it.
constexpr std::unique_ptr<ILevelRecordingActionLogic> (*logicMakers[])() = {
    MakeLogic<MakeMoveActionLogic>,        MakeLogic<HoldPieceActionLogic>,
    MakeLogic<PlacePowerPieceActionLogic>, MakeLogic<DetonateActionLogic>,
    MakeLogic<UseBoosterActionLogic>,      MakeLogic<DDAActionLogic>,
    MakeLogic<AddMovesActionLogic>,        MakeLogic<InputGateActionLogic>,
    MakeLogic<TouchPuzzleActionLogic>,
};
}  // namespace

// The logics are created anew for each registry because they have state of their own, such as the
// connection and the last gate.
LevelRecordingActionRegistry::LevelRecordingActionRegistry() {
    for (const auto make : logicMakers) logics_.push_back(make());
}

LevelRecordingActionRegistry::~LevelRecordingActionRegistry() = default;

void LevelRecordingActionRegistry::StartRecording(GameBoard& gameBoard,
                                                  LevelRecorder& levelRecorder) {
    // Runs in the order of the table, which is also the order of steps that are added during this
    // call.
    for (const auto& logic : logics_) logic->StartRecording(gameBoard, levelRecorder);
}

void LevelRecordingActionRegistry::StopRecording() {
    for (const auto& logic : logics_) logic->StopRecording();
}

// typeid of the reference gives the object's real class, and the match is exact: a class derived
// from a known action would find no logic.
void LevelRecordingActionRegistry::PlayAction(const LevelRecordingActionData& actionData,
                                              GameBoard& board,
                                              IVisualsInputDataProvider* visuals) {
    for (const auto& logic : logics_)
        if (logic->ActionType() == typeid(actionData))
            return logic->PlayAction(actionData, board, visuals);
}
