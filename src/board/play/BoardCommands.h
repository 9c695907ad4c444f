// Console commands for a board: load a level, look at it, play it, record and replay the game.
#pragma once
#include "HeadlessTutorialVisuals.h"
#include "PlayedGame.h"
#include "mainflow/tutorials/ITutorialDriver.h"

#include <iosfwd>

class Commands;
struct IBoardStage;
struct IDynamicDifficultyAdjustmentDataIds;
class GameboardAccess;
class HitMap;
class LevelRecordings;
struct BoardParams;

class BoardCommands : public ILevelTutorialDriver {
public:
    BoardCommands(Commands& commands, GameboardAccess& access, LevelRecordings& recordings,
                  IBoardStage& stage, IDynamicDifficultyAdjustmentDataIds& difficultyDataIds);
    ~BoardCommands() override;

    // For the tutorial of the latest board, in BoardTutorialCommands.cpp
    Routine Enable(bool areOn) override;
    std::string Report() const override;
    bool IsRunning() const override;
    Routine PlayTutorial(EnumeratorResult<std::string> problem) override;

private:
    void AddInspectionCommands();
    void AddEditingCommands();
    void AddGameCommands();
    void AddPowerCommands();  // BoardPowerCommands.cpp

    Routine Load(const std::string& file, std::optional<int> seed, const BoardParams& params,
                 bool isShown, bool isTaught, int attempts);
    Routine StartTutorial();
    static const TutorialDefinition* GetTutorial(const GameboardFacade& board);  // null if none
    void Put(Coord at, const std::string& id);
    void Take(Coord at, BoardLayer layer);
    void Save(const std::string& file);
    void Move(const SwapInputInfo& move);
    Routine Settle();
    Routine PlayFile(std::string file, int ticksPerFrame);
    Routine PlayLines(std::string file, std::vector<MoveLine> lines);
    void Record(const std::string& name);
    Routine Replay(const std::string& name, int ticksPerFrame, PlayedGame::Pauses pauses,
                   bool isShown);
    Routine PlayRecording(std::string file, LevelRecording recording, PlayedGame::Pauses pauses,
                          Routine arriving);
    void Trace(const std::string& file);
    void TraceTick();
    void PlacePowerPiece(const std::string& id);
    Routine Detonate();
    Routine UseBooster(const std::string& id, std::optional<Coord> target);
    Routine RunOrFail(std::expected<Routine, std::string> hand);
    Routine RunTouch(Routine hand);

    // The board is the latest one that a command or a level has started. If one of these returns
    // false, it has marked the command as failed.
    bool HasBoard();
    bool HasCell(Coord at);
    bool IsPowerPiece(const std::string& id);

    Routine Begin(std::unique_ptr<GameboardFacade> facade, bool isShown,
                  const TutorialDefinition* tutorial = nullptr);
    bool CheckBoardStillRuns(const std::shared_ptr<PlayedGame>& game);
    Routine Tick(int ticks);
    void PlayTutorial(std::shared_ptr<PlayedGame> game);
    void DropGame();
    void ConnectEvents();
    void PrintBoard();
    void PrintEnd();

    Commands& commands_;
    GameboardAccess& access_;
    LevelRecordings& recordings_;
    IBoardStage& stage_;
    IDynamicDifficultyAdjustmentDataIds& difficultyDataIds_;
    HeadlessTutorialVisuals headlessTutorial_;
    std::shared_ptr<PlayedGame> game_;
    std::string recordingProblem_;  // empty while the recording is complete
    bool printsEvents_ = false;
    std::vector<Connection> events_;
    bool printsHashes_ = false;  // true once a command has used this board
    Connection started_, settled_, ticked_, ended_;
    std::shared_ptr<std::ostream> trace_;  // for this and all later boards; null unless tracing
    std::unique_ptr<HitMap> hits_;
};
