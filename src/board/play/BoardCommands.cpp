/*
 * Registers console commands that load, inspect, edit, play, record and replay a board, and keeps
 * one current game for them to work on. A game becomes current through PlayTutorial, which drops
 * the previous one and subscribes to the new board; that happens when the access object reports a
 * started board, or in Begin for an invisible one. Commands that need the current board check
 * HasBoard or HasCell first. Those that need ticks return a routine that runs the game and then
 * asks CheckBoardStillRuns whether the same game is still there. Edits and reduced loads fill
 * recordingProblem_, which makes Record refuse.
 */
#include "BoardCommands.h"

#include "BoardReport.h"
#include "GameboardAccess.h"
#include "HeadlessGame.h"
#include "IBoardStage.h"
#include "LevelRecordingText.h"
#include "LevelRecordings.h"
#include "board/attacks/IAttackSystem.h"
#include "board/game/HitMap.h"
#include "board/game/Picture.h"
#include "board/game/StateHash.h"
#include "board/game/SwapTutorialSystem.h"
#include "board/level/BoardSerializer.h"
#include "board/level/LevelBasicData.h"
#include "board/level/TutorialDefinition.h"
#include "board/level/UnlockableAreasData.h"
#include "board/matching/PlayMove.h"
#include "board/physics/PhysicsSystem.h"
#include "board/spawning/DynamicDifficultyAdjustmentSystem.h"
#include "board/systems/IBoardStability.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/strings.h"

#include <filesystem>

namespace {
NAMED_ENUM(Switch, on, off)

bool IsOn(std::optional<Switch> wanted) { return wanted != Switch::off; }

// The name without folders and the last extension: "levels/12.json" gives "12".
std::string NameOfFile(const std::string& file) {
    return std::filesystem::path(file).stem().string();
}

// Reads a level document or a picture of a board.
std::expected<std::unique_ptr<LevelData>, std::string> ReadLevel(const std::string& file) {
    const auto text = FileSystem::ReadAllText(file);
    if (!text) return std::unexpected(text.error());
    if (Trim(*text).empty()) return std::unexpected(file + " is empty");
    // The first character that isn't white space decides the format: a brace means a level
    // document, anything else a picture. Blank text has to be refused before this, or it would be
    // parsed as a picture.
    auto level = Trim(*text).starts_with('{') ? LevelData::Read(*text) : LevelFromPicture(*text);
    if (!level) return std::unexpected(file + ": " + level.error());
    (*level)->name = NameOfFile(file);
    return level;
}
}  // namespace

BoardCommands::BoardCommands(Commands& commands, GameboardAccess& access,
                             LevelRecordings& recordings, IBoardStage& stage,
                             IDynamicDifficultyAdjustmentDataIds& difficultyDataIds)
    : commands_(commands),
      access_(access),
      recordings_(recordings),
      stage_(stage),
      difficultyDataIds_(difficultyDataIds),
      started_(access.Started.Connect([this](GameboardFacade& board) {
          // A newly started board prints no hashes until a command uses it, and begins with a
          // recording that nothing has spoilt.
          printsHashes_ = false;
          recordingProblem_.clear();
          PlayTutorial(std::make_shared<ShownGame>(board));
      })) {
    AddInspectionCommands();
    AddEditingCommands();
    AddGameCommands();
    AddPowerCommands();
}

// Defined here because the header only declares HitMap, and destroying the unique_ptr to it needs
// the complete type.
BoardCommands::~BoardCommands() = default;

// Besides checking, this turns on the printing of hashes, so a game that is only being played
// stays quiet until the first command that asks for a board.
bool BoardCommands::HasBoard() {
    if (!game_) commands_.Fail("There is no board; load one with Board.Load");
    printsHashes_ = true;
    return game_ != nullptr;
}

bool BoardCommands::HasCell(Coord at) {
    if (!HasBoard()) return false;
    const bool isThere = game_->Board().Cells().GetAll(at);
    if (!isThere) commands_.Fail(Format("The board has no cell at {0} {1}", at.x, at.y));
    return isThere;
}

// The caller must run the returned routine. It shows a visible board on the screen, or starts the
// tutorial of an invisible one.
Routine BoardCommands::Begin(std::unique_ptr<GameboardFacade> facade, bool isShown,
                             const TutorialDefinition* tutorial) {
    // Set again here, because the handler of Started turns it off for each board that it receives.
    printsHashes_ = true;
    if (tutorial) facade->GetSystem<SwapTutorialSystem>()->ignoresGlobalSwitch = true;
    // This branch leaves game_ to the handler of Started, which wraps the board in a ShownGame.
    // The branch below makes its own HeadlessGame, which takes over the facade, and so replaces
    // whatever game was current.
    if (isShown) return stage_.Show(std::move(facade), tutorial);
    PlayTutorial(std::make_shared<HeadlessGame>(std::move(facade)));
    return tutorial ? StartTutorial() : Routine();
}

// Makes this game the current one. The old game goes first, so none of its handlers can act on the
// members that are filled here. Each subscription made below has to be undone in DropGame.
void BoardCommands::PlayTutorial(std::shared_ptr<PlayedGame> game) {
    DropGame();
    game_ = std::move(game);
    GameBoard& board = game_->Board();
    // The flag is read at each settling, not when connecting, so a command can turn the hashes on
    // in the middle of a game.
    settled_ = game_->SettledAfterMove.Connect([this, &board] {
        if (printsHashes_)
            PrintLine(Format("settled at {0}: {1}", board.FrameCount(), StateHash(board)));
    });
    ticked_ = board.TickEnds.Connect([this] { TraceTick(); });
    // When the board is destroyed, the game is forgotten, and later commands report that there is
    // no board instead of using a dead one.
    ended_ = board.OnDestroy.Connect([this](IGameBoard&) { DropGame(); });
    hits_ = std::make_unique<HitMap>(board);
    ConnectEvents();
}

// Lets go of the handlers and the hit map before the game itself, because they were set up with
// references to its board. Assigning an empty Connection ends a subscription.
void BoardCommands::DropGame() {
    for (Connection* const connection : {&settled_, &ticked_, &ended_}) *connection = {};
    events_.clear();
    hits_.reset();
    game_.reset();
}

// Call this after playing. If the player has left the board, or it doesn't tick, marks the command
// as failed and returns false.
bool BoardCommands::CheckBoardStillRuns(const std::shared_ptr<PlayedGame>& game) {
    // The caller's pointer keeps its game alive even after DropGame, so a new game can't have the
    // same address and this comparison is reliable. It also comes first, so that leaving the board
    // isn't reported as a board that doesn't tick.
    if (game != game_)
        commands_.Fail("The player has left the board");
    else if (game->WasBlocked())
        commands_.Fail("The board isn't ticking: its level hasn't begun, or something covers it");
    return game == game_ && !game->WasBlocked();
}

Routine BoardCommands::Tick(int ticks) {
    // Holds its own pointer to the game, because game_ may be reset or replaced while the routine
    // is waiting. Settle, PlayLines and PlayRecording do the same.
    const auto game = game_;
    co_yield game->RunOnBoard(game->RunTicks(ticks));
    CheckBoardStillRuns(game);
}

// ---------------------------------------------------------------- looking
void BoardCommands::AddInspectionCommands() {
    commands_.Add(
        "Board.Load", "Loads a board from a level document or a picture, and starts it",
        {{"file"},
         {"seed"},
         {"gravity"},
         {"hints"},
         {"goals"},
         {"view"},
         {"tutorial"},
         {"attempts"}},
        [this](std::string file, std::optional<int> seed, std::optional<Switch> gravity,
               std::optional<Switch> hints, std::optional<Switch> goals, std::optional<Switch> view,
               std::optional<Switch> tutorial, std::optional<int> attempts) {
            // Omitted switches differ: gravity, hints and goals count as on, because an empty
            // optional isn't equal to Switch::off, while view and tutorial must be switched on.
            // The third field is a disabling flag, so it takes the opposite: goals "off" gives
            // true, and no argument gives false.
            return Load(file, seed, {IsOn(gravity), IsOn(hints), !IsOn(goals)}, view == Switch::on,
                        tutorial == Switch::on, attempts.value_or(0));
        });
    commands_.Add("Board.Print", "Prints the state of the board and its picture", [this] {
        if (HasBoard()) PrintBoard();
    });
    commands_.Add("Board.Matches", "Prints existing matches, and the swaps that would make one",
                  [this] {
                      if (HasBoard()) PrintLine(BoardReport::Matches(game_->Board()));
                  });
    commands_.Add(
        "Board.Areas",
        "Prints each area that isn't open yet: left, bottom, right, top, state, missing pieces",
        [this] {
            if (!HasBoard()) return;
            const std::string areas = BoardReport::Areas(game_->Board());
            if (!areas.empty()) PrintLine(areas);
        });
    commands_.Add("Board.Weights", "Prints the weight of each spawner: as authored, and now",
                  [this] {
                      if (HasBoard()) PrintLine(BoardReport::Weights(game_->Board()));
                  });
    commands_.Add("Board.Events", "Turns the printing of the board's events on or off",
                  {{"switch"}}, [this](Switch wanted) {
                      // Needs no board: the flag outlasts the game, and PlayTutorial calls
                      // ConnectEvents for each later board.
                      printsEvents_ = wanted == Switch::on;
                      ConnectEvents();
                  });
    commands_.Add("Board.Systems", "Prints the systems of every board, in order",
                  [] { PrintLine(BoardReport::Systems()); });
    commands_.Add("Board.Save", "Writes the board as a level document", {{"file"}},
                  [this](std::string file) {
                      if (HasBoard()) Save(file);
                  });
}

Routine BoardCommands::Load(const std::string& file, std::optional<int> seed,
                            const BoardParams& params, bool isShown, bool isTaught, int attempts) {
    // Fail returns nothing, so the comma supplies the empty routine that the command has to
    // return. The checks up to the start of the board leave the current game as it was.
    if (attempts < 0) return commands_.Fail("The number of attempts can't be negative"), Routine();
    auto level = ReadLevel(file);
    if (!level) return commands_.Fail(level.error()), Routine();
    if (isTaught && !(*level)->GetData<TutorialDefinition>())
        return commands_.Fail(file + " has no tutorial"), Routine();
    if (params.disableGoalsTracking && (*level)->GetData<UnlockableAreasData>())
        return commands_.Fail(file + " has closed areas, which need goals to open"), Routine();
    Routine arriving;
    try {
        // Moves the level data away, so the tutorial below is asked of the board instead of the
        // level. That has to happen before the board in turn is moved into Begin.
        auto board = access_.Start({.level = std::move(*level),
                                    .levelName = NameOfFile(file),
                                    .seed = seed,
                                    .params = params,
                                    .difficulty = MakeDifficulty(attempts, &difficultyDataIds_)});
        const TutorialDefinition* const tutorial = isTaught ? GetTutorial(*board) : nullptr;
        arriving = Begin(std::move(board), isShown, tutorial);
    } catch (const std::exception& error) {
        return commands_.Fail(file + ": " + error.what()), Routine();
    }
    const bool isWhole =
        params.enableGravity && params.enableHintAndShuffleSystem && !params.disableGoalsTracking;
    // Comes after the start, because the handler of Started clears this text. After a load with
    // gravity off, for example, Board.Record answers with this reason.
    if (!isWhole) recordingProblem_ = "gravity, hints or goals were off when it was loaded";
    return arriving;
}

void BoardCommands::ConnectEvents() {
    // Ends the old connections first; otherwise switching events on twice would print each of them
    // twice.
    events_.clear();
    if (printsEvents_ && game_) events_ = BoardReport::ReportEvents(game_->Board(), PrintLine);
}

void BoardCommands::PrintBoard() {
    GameBoard& board = game_->Board();
    PrintLine(BoardReport::Status(board));
    for (const std::string& line : {BoardReport::Goals(board), BoardReport::Region(board)})
        if (!line.empty()) PrintLine(line);
    PrintLine(PictureOf(board));
}

// Replaces only the board in the level document. Everything else stays as authored.
void BoardCommands::Save(const std::string& file) {
    const auto* const water = game_->Board().GetSystem<PhysicsSystem>()->WaterSimulation();
    if (water && water->HasHadWater())
        return commands_.Fail("A board can't be saved as a level once water has flowed on it");
    // The level comes from the recorder, because the board itself only supplies the entry "bd"
    // below.
    const LevelData& played = *game_->Facade().Recorder().Recording().levelData;
    Json document = JsonSerializer::ObjectToHashtable(played);
    document.Set("bd", JsonSerializer::ObjectToHashtable(
                           BoardSerializer::GenerateBoardData(game_->Board().Pieces())));
    const auto saved = FileSystem::WriteAllBytes(file, JsonSerializer::Encode(document, 2) + "\n");
    if (!saved) commands_.Fail(saved.error());
}

// ---------------------------------------------------------------- changing
void BoardCommands::AddEditingCommands() {
    commands_.Add("Board.Tick", "Runs the board for this many ticks", {{"ticks"}},
                  [this](int ticks) {
                      if (ticks < 0) commands_.Fail("The number of ticks can't be negative");
                      // A negative number fails without asking for the board, so the command gives
                      // one reason only. Zero ticks are allowed.
                      return ticks >= 0 && HasBoard() ? Tick(ticks) : Routine();
                  });
    commands_.Add("Board.Settle", "Runs the board until it's stable",
                  [this] { return HasBoard() ? Settle() : Routine(); });
    commands_.Add(
        "Board.Hit", "Attacks a cell in the next tick", {{"x"}, {"y"}, {"type"}, {"colour"}},
        [this](int x, int y, std::optional<HitType> type, std::optional<MatchColors> colour) {
            if (!HasCell({x, y})) return;
            // Set after the cell has been checked, so a mistyped cell doesn't spoil the recording.
            // Put and Take keep to the same order.
            recordingProblem_ = "a cell was hit by command";
            game_->Board()
                .Attacking()
                .CreateAttackScope(colour.value_or(MatchColors::None))
                .AttackCell({x, y}, type.value_or(HitType::Power));
        });
    commands_.Add("Board.Put", "Creates a piece", {{"x"}, {"y"}, {"id"}},
                  [this](int x, int y, std::string id) {
                      if (HasCell({x, y})) Put({x, y}, id);
                  });
    commands_.Add("Board.Take", "Removes a piece", {{"x"}, {"y"}, {"layer"}},
                  [this](int x, int y, std::optional<BoardLayer> layer) {
                      if (HasCell({x, y})) Take({x, y}, layer.value_or(BoardLayer::Main));
                  });
}

void BoardCommands::Put(Coord at, const std::string& id) {
    Pieces& pieces = game_->Board().Pieces();
    // Looked up before the cell is tested, because the definition names the layer that has to be
    // free. Pieces in other layers of the cell don't matter.
    const PieceDefinition* const definition = pieces.Definitions().Get(id);
    if (!definition) return commands_.Fail("There is no kind of piece \"" + id + "\"");
    if (pieces.HasPieceAt(at, definition->boardLayer))
        return commands_.Fail(Format("There is already a piece at {0} {1}", at.x, at.y));
    recordingProblem_ = "a piece was added by command";
    pieces.CreatePieceAt(id, at);
}

void BoardCommands::Take(Coord at, BoardLayer layer) {
    Pieces& pieces = game_->Board().Pieces();
    Piece* const piece = pieces.GetPieceAt(at, layer, CellsFilter::AllCells);
    if (!piece)
        return commands_.Fail(Format("There is no piece in this layer at {0} {1}", at.x, at.y));
    recordingProblem_ = "a piece was removed by command";
    pieces.Remove(*piece);
}

// ---------------------------------------------------------------- games
void BoardCommands::AddGameCommands() {
    commands_.Add("Board.Move", "Taps a cell, or swaps two", {{"x"}, {"y"}, {"toX"}, {"toY"}},
                  [this](int x, int y, std::optional<int> toX, std::optional<int> toY) {
                      if (toX && !toY) return commands_.Fail("A swap needs two cells");
                      // Without a second cell, "3 4" becomes a move from 3 4 to itself with the
                      // last flag off, which is a tap; "3 4 4 4" becomes a swap of 3 4 and 4 4.
                      if (HasBoard())
                          Move({{x, y}, {toX.value_or(x), toY.value_or(y)}, toX.has_value()});
                  });
    commands_.Add("Board.Play", "Plays a file of moves", {{"file"}, {"frame"}},
                  [this](std::string file, std::optional<int> frame) {
                      return HasBoard() ? PlayFile(file, frame.value_or(1)) : Routine();
                  });
    commands_.Add("Board.Record", "Saves the game so far", {{"name"}}, [this](std::string name) {
        if (HasBoard()) Record(name);
    });
    commands_.Add("Board.Replay", "Plays a recording on a new board",
                  {{"name"}, {"frame"}, {"skip"}, {"view"}},
                  [this](std::string name, std::optional<int> frame, std::optional<Switch> skip,
                         std::optional<Switch> view) {
                      // By default the replay advances one tick per frame, keeps the pauses and
                      // stays invisible. It needs no earlier board, as it starts its own.
                      return Replay(
                          name, frame.value_or(1),
                          skip == Switch::on ? PlayedGame::Pauses::Skip : PlayedGame::Pauses::Keep,
                          view == Switch::on);
                  });
}

void BoardCommands::Move(const SwapInputInfo& move) {
    if (const auto played = game_->Play(move); !played) commands_.Fail(played.error());
}

void BoardCommands::PrintEnd() {
    // Empty while the game can go on; then the hints show what could be played next. Any outcome
    // other than the two named ones is printed as "failed".
    const auto outcome = game_->Outcome();
    PrintBoard();
    if (!outcome)
        PrintLine(BoardReport::Hints(game_->Board()));
    else
        PrintLine(*outcome == BoardState::CompletedGoals ? "won"
                  : *outcome == BoardState::OutOfMoves   ? "out of moves"
                                                         : "failed");
}

Routine BoardCommands::Settle() {
    EnumeratorResult<bool> settled;
    const auto game = game_;
    co_yield game->RunOnBoard(game->Settle(settled));
    // Checks the board first and stops there if it's gone, so the command doesn't also claim that
    // the board won't settle.
    if (CheckBoardStillRuns(game) && !settled) commands_.Fail("The board doesn't settle");
}

// An ordinary function, not a coroutine, so it can report a missing file or a bad line itself. All
// lines are parsed before the first move is made, so a mistake at the end of the file leaves the
// board untouched.
Routine BoardCommands::PlayFile(std::string file, int ticksPerFrame) {
    const auto text = FileSystem::ReadAllText(file);
    if (!text) return commands_.Fail(text.error()), Routine();
    const auto lines = ReadMoves(*text);
    if (!lines) return commands_.Fail(file + ", " + lines.error()), Routine();
    game_->ticksPerFrame = ticksPerFrame;
    return PlayLines(std::move(file), *lines);
}

// Takes the file name and the lines by value, because a coroutine may outlive its caller's
// variables. A reference to the lines parsed in PlayFile would dangle as soon as PlayFile returns.
Routine BoardCommands::PlayLines(std::string file, std::vector<MoveLine> lines) {
    EnumeratorResult<std::string> problem;
    const auto game = game_;
    co_yield game->RunOnBoard(game->Play(std::move(lines), problem));
    if (!CheckBoardStillRuns(game)) co_return;
    if (problem.value.empty())
        PrintEnd();
    else
        commands_.Fail(file + ", " + problem.value);
}

void BoardCommands::Record(const std::string& name) {
    if (!recordingProblem_.empty())
        return commands_.Fail("This game can't be recorded: " + recordingProblem_);
    const auto saved = LevelRecordings::SaveFileAtDirectory(
        game_->Facade().Recorder().RecordingText(), recordings_.SavePath(), name);
    if (!saved) commands_.Fail(saved.error());
}

Routine BoardCommands::Replay(const std::string& name, int ticksPerFrame, PlayedGame::Pauses pauses,
                              bool isShown) {
    // A name is looked for among the saved recordings first, so "a" means "a.txt" in that folder;
    // only if there is none is it taken as a path as it stands.
    const std::string saved = recordings_.SavePath() + "/" + name + ".txt";
    const std::string& file = FileSystem::FileExists(saved) ? saved : name;
    const auto text = FileSystem::ReadAllBytes(file);
    if (!text) return commands_.Fail(text.error()), Routine();
    auto recording = LevelRecordingParser::TryParseRecording(*text, access_.Assets().definitions);
    if (!recording) return commands_.Fail(file + " " + recording.error()), Routine();
    const std::string version = recording->bundleVersion.value_or("unknown");
    // Another version only causes a notice, and the replay goes on.
    if (version != recordings_.ProgramVersion())
        PrintLine("This game was recorded by version " + version);
    try {
        Routine arriving = Begin(access_.StartRecorded(*recording), isShown);
        // Once Begin has returned, game_ is the new game; setting the speed earlier would change
        // the previous one.
        game_->ticksPerFrame = ticksPerFrame;
        return PlayRecording(file, std::move(*recording), pauses, std::move(arriving));
    } catch (const std::exception& error) {
        return commands_.Fail(file + ": " + error.what()), Routine();
    }
}

// Starts the replay first, because its first actions may be due before the board is ready.
Routine BoardCommands::PlayRecording(std::string file, LevelRecording recording,
                                     PlayedGame::Pauses pauses, Routine arriving) {
    EnumeratorResult<bool> ended;
    const auto game = game_;
    Routine playing = game->RunOnBoard(game->Replay(std::move(recording), pauses, ended));
    // Empty for an invisible board. Otherwise the arrival is awaited while the replay is already
    // under way.
    if (arriving) co_yield std::move(arriving);
    co_yield std::move(playing);
    if (!CheckBoardStillRuns(game)) co_return;
    if (ended)
        PrintEnd();
    else
        commands_.Fail(file + ": the board doesn't settle");
}
