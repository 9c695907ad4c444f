// A board on the command line: load a level, look at it, play on it, record and replay the game.
#pragma once
#include "HeadlessGame.h"

#include <iosfwd>

class Commands;
class GameboardAccess;
class HitMap;
class LevelRecordings;
struct BoardParams;

class BoardCommands {
public:
    BoardCommands(Commands& commands, GameboardAccess& access, LevelRecordings& recordings);
    ~BoardCommands();

private:
    void AddLookingCommands();
    void AddChangingCommands();
    void AddGameCommands();
    void AddPowerCommands();  // BoardPowerCommands.cpp

    void Load(const std::string& file, std::optional<int> seed, const BoardParams& params);
    void Put(Coord at, const std::string& id);
    void Take(Coord at, BoardLayer layer);
    void Save(const std::string& file);
    void Move(const SwapInputInfo& move);
    void PlayFile(const std::string& file, int ticksPerFrame);
    void Record(const std::string& name);
    void Replay(const std::string& name, int ticksPerFrame, HeadlessGame::Pauses pauses);
    void Trace(const std::string& file);
    void TraceTick();
    void Place(const std::string& id);
    void Detonate();
    void Double(const std::string& mode);

    // Without one, the command has failed.
    bool HasBoard();
    bool HasCell(Coord at);
    bool IsPowerPiece(const std::string& id);

    void Begin(std::unique_ptr<GameboardFacade> facade);
    void FollowEvents();
    void PrintBoard();
    void PrintEnd();

    Commands& commands_;
    GameboardAccess& access_;
    LevelRecordings& recordings_;
    std::unique_ptr<HeadlessGame> game_;
    std::string whyNotRecorded_;  // empty while the recording tells the whole game
    bool tellsEvents_ = false;
    std::vector<Connection> events_;
    Connection settled_, ticked_;
    std::shared_ptr<std::ostream> trace_;  // of this board and those to come, if wanted
    std::unique_ptr<HitMap> hits_;
};
