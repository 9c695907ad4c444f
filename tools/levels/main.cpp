// Plays levels like somebody who prefers large matches. Prints how often each one is won, and
// whether its board always comes to rest. If tracks replace a level, their versions follow it.
//
//   levels content 200            all levels, with 200 seeds each
//   levels content 200 7 12       levels 7 to 12
//   levels content 200 7 12 5     the same for players who have lost each one five times
//   levels content 400 24 24 0 3  level 24, with the rewards for three wins in a row
//   levels content 200 0 0        only the levels of dreams
//   levels content 0              fails if a level never rests, or isn't won in 20 games
#include "board/game/RuntimeGameBoardFactory.h"
#include "board/hints/IHintSystem.h"
#include "board/level/LevelAsset.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/LevelFaults.h"
#include "board/matching/PlayMove.h"
#include "board/physics/PhysicsPieces.h"
#include "board/physics/PhysicsSystem.h"
#include "board/play/GameboardAccess.h"
#include "board/play/HeadlessGame.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/play/LevelRecordings.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/regions/UnlockableAreasSystem.h"
#include "board/spawning/DynamicDifficultyAdjustmentSystem.h"
#include "boot/configuration/IConfigGetter.h"
#include "engine/files/roots.h"
#include "engine/node/content_check.h"
#include "engine/node/templates.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "level/databases/LevelAssetDatabase.h"
#include "level/databases/LevelAssetDatabaseWithSources.h"
#include "level/next/DifficultyAdjustment.h"
#include "level/start/BoosterMapping.h"
#include "level/streak/WinStreakConfig.h"
#include "minigames/nightmares/VideoMatchLevelsDatabase.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

namespace {
struct Settings final : IGameBoardClientSettings {
    bool HintsEnabled() const override { return true; }
    void SetHintsEnabled(bool) override {}
};

struct NoVisuals final : IVisualGameboardFacadeFactory {
    std::unique_ptr<IVisualGameboardFacade> Create(GameBoard&, ILevelAttempt&) override {
        return nullptr;
    }
};

// The game's settings for adjusting levels after losses, and for the rewards for wins in a row.
struct Configuration {
    DynamicDifficultyAdjustmentConfig difficulty;
    WinStreakConfig streak;

    void Members(MemberList& m) {
        m("DDA", difficulty);
        m("WinStreakConfig", streak);
    }

    static Configuration Read(const std::string& content) {
        const auto text = FileSystem::ReadAllText(content + "/Configuration/configuration.json");
        return JsonSerializer::Decode<Configuration>(text.value_or("{}")).value_or(Configuration());
    }

    TierRewards StreakRewards(int wins) const {
        const int tier = std::min(wins, int(streak.tiers.size()));
        return tier > 0 ? streak.tiers[std::size_t(tier) - 1] : TierRewards();
    }
};

struct ShippedDifficulty final : IConfigGetter<DynamicDifficultyAdjustmentConfig> {
    explicit ShippedDifficulty(DynamicDifficultyAdjustmentConfig difficulty)
        : config(std::make_shared<DynamicDifficultyAdjustmentConfig>(std::move(difficulty))) {}
    std::shared_ptr<const DynamicDifficultyAdjustmentConfig> Get() const override { return config; }

    const std::shared_ptr<const DynamicDifficultyAdjustmentConfig> config;
};

struct Player {
    GameboardAccess& access;
    const IDynamicDifficultyAdjustmentDataIds& difficulty;
    int seeds, lostAttempts;
    TierRewards streak;
};

// Places the streak's power pieces before the first tick, when no clock or conveyor is running yet.
void PlaceStreakPieces(const TierRewards& streak, GameboardFacade& board) {
    IPowerPieceUtility& pieces = *board.PowerPieceUtility();
    for (const auto& [item, amount] : streak.boosters)
        for (int i = 0; i < amount; ++i)
            if (const Cell* const cell = pieces.GetCellWithReplaceablePiece())
                pieces.PlacePowerPiece(BoosterMapping::GetPieceIdFromItem(item), cell->coord);
}

// True if removing the piece there helps a goal, opens a locked area or lets water flow on.
bool HelpsGoal(GameBoard& board, Coord at) {
    const Piece* const piece = board.Pieces().GetMainPieceAt(at, CellsFilter::AllCells);
    const auto* const water = board.GetSystem<PhysicsSystem>()->WaterSimulation();
    const Cell* const cell = board.Cells().GetAll(at);
    return (piece && (board.GetSystem<IGoalsTracker>()->HasActiveGoal(*piece) ||
                      board.GetSystem<UnlockableAreasSystem>()->IsGoalPiece(*piece))) ||
           (water &&
            (cell->HasComponentInAnyLayer<WaterCollector>() ||
             water->Grid().HasNeighbourWater(at) || water->Grid().IsCellOccupied(at + Coord::Up)));
}

// Useful cells count twice, and using a power piece adds five.
int RateHint(GameBoard& board, const Hint& hint) {
    int worth = hint.IsPowerPiece() ? 5 : 0;
    for (const Coord at : hint.formation) worth += HelpsGoal(board, at) ? 2 : 1;
    return worth;
}

bool PlayBestHint(HeadlessGame& game) {
    GameBoard& board = game.Board();
    const auto& hints = board.GetSystem<IHintSystem>()->FoundHints();
    if (hints.empty()) return false;
    const Hint& best = *std::ranges::max_element(
        hints, {}, [&](const Hint& hint) { return RateHint(board, hint); });
    const SwapInputInfo move{best.Location(), best.moveToTarget, !best.formation.empty()};
    const MoveResult end = PlayMove(board.Input(), move, MoveSource::Player);
    return end != MoveResult::Refused && end != MoveResult::NoMatch;
}

// Plays what costs no move: turns each drum over once, or pulls the next pin of a sluice. False if
// nothing is left to do.
bool TouchPuzzles(HeadlessGame& game, PerCell<int>& pinsPulled) {
    constexpr int most = 6;
    for (const auto& [at, state] : game.Facade().GetSystem<PhysicsPuzzleSystem>()->States()) {
        const Cell* const cell = game.Board().Cells().GetAll(at);
        const int pin = pinsPulled.Get(at) + 1;
        if (state != std::string_view("open") || cell->IsDisabled() || pin > most) continue;
        const bool isDrum =
            pin == 1 && game.Play({{.action = MoveLine::Turn, .target = at, .degrees = 180}});
        pinsPulled.Set(at, isDrum ? most : pin);
        if (isDrum || game.Play({{.action = MoveLine::Pull, .target = at, .pin = pin}}))
            return true;
    }
    return false;
}

// If the level scrolls or has a clock, lets some time pass, because players first have to find each
// move.
void LetTimePass(HeadlessGame& game, LevelType type) {
    constexpr int ticks = 75;
    if (type != LevelType::Scrolling && type != LevelType::TimedGoals) return;
    for (int i = 0; i < ticks && !game.Outcome(); ++i) game.Tick();
}

bool hasError = false;

void PrintError(const std::string& sentence) {
    hasError = true;
    std::fprintf(stderr, "%s\n", sentence.c_str());
}

struct Result {
    std::vector<int> movesOfWins;
    int stuckGames = 0, restless = 0, movesLeft = 0;

    int Won() const { return int(movesOfWins.size()); }
    int MedianMoves() {
        std::ranges::sort(movesOfWins);
        return movesOfWins.empty() ? 0 : movesOfWins[movesOfWins.size() / 2];
    }
};

void Play(const Player& player, const std::shared_ptr<const LevelData>& level, int seed,
          Result& result) {
    HeadlessGame game(player.access.Start(
        {.level = level,
         .seed = seed,
         .difficulty = MakeDifficulty(player.lostAttempts, &player.difficulty)}));
    PlaceStreakPieces(player.streak, game.Facade());
    const int moves = game.Facade().GetMovesLeft();
    PerCell<int> pinsPulled(game.Board().Cells());
    const LevelType type = level->GetData<LevelBasicData>()->type;
    while (!game.Outcome()) {
        if (!game.Settle(20'000)) {
            ++result.restless;
            return;
        }
        LetTimePass(game, type);
        if (game.Outcome() || TouchPuzzles(game, pinsPulled) || PlayBestHint(game) ||
            type == LevelType::Scrolling)  // new pieces arrive, so there may be moves again
            continue;
        ++result.stuckGames;
        return;
    }
    if (game.Outcome() != BoardState::CompletedGoals) return;
    result.movesOfWins.push_back(moves - game.Facade().GetMovesLeft());
    result.movesLeft += game.Facade().GetMovesLeft();
}

void PlayWithSeeds(const Player& player, const ILevelAsset& asset, int number) {
    if (!asset.LevelData()) return PrintError(Format("The level {0} can't be read", asset.Name()));
    if (LevelFaults::HasPortalLoop(*asset.LevelData()))
        return PrintError(
            Format("\"{0}\" never rests: its portals lead in a circle", asset.Name()));
    Result result;
    if (player.seeds == 0) {
        for (int seed = 1; seed <= 20 && !result.Won(); ++seed)
            Play(player, asset.LevelData(), seed, result);
        if (!result.Won()) PrintError(Format("\"{0}\" wasn't won in 20 games", asset.Name()));
        return;
    }
    for (int seed = 1; seed <= player.seeds; ++seed) Play(player, asset.LevelData(), seed, result);
    std::printf("%2d  %-22s won %3d %%, half of the wins within %2d moves, %4.1f moves left%s%s\n",
                number, asset.Name().c_str(), 100 * result.Won() / player.seeds,
                result.MedianMoves(), double(result.movesLeft) / std::max(result.Won(), 1),
                result.stuckGames ? ", sometimes stuck" : "",
                result.restless ? ", doesn't always come to rest" : "");
    std::fflush(stdout);
}

void PlayDreams(const Player& player, Templates& templates) {
    const auto* const dreams =
        templates.FindData<VideoMatchLevelsDatabase>(VideoMatchLevelsDatabase::path);
    if (!dreams) return;
    for (const VideoMatchLevel& dream : dreams->levels)
        for (const std::string& board : dream.LevelAssets)
            PlayWithSeeds(player, LevelAsset(dream.Id, [board] { return ReadLevelFile(board); }),
                          0);
}
}  // namespace

int main(int count, char** arguments) {
    const auto number = [&](int place, int otherwise) {
        return place < count ? std::atoi(arguments[place]) : otherwise;
    };
    if (count < 2 || number(2, 200) < 0) {
        PrintError("Usage: levels CONTENT [SEEDS] [FIRST] [LAST] [LOST ATTEMPTS] [WINS IN A ROW]");
        return 1;
    }
    fileRoots.content = arguments[1];
    RegisterBoard();
    RegisterLevelRecordings();
    Templates templates(ReadFilesBelow(fileRoots.content));
    Settings settings;
    LevelRecordings recordings(".", "");
    NoVisuals visuals;
    GameboardAccess access(settings, recordings, visuals);
    const auto* const sources =
        templates.FindData<LevelAssetDatabaseWithSources>("LevelDatabases/main");
    if (!sources) {
        PrintError(Format("\"{0}\" has no LevelDatabases/main.json", fileRoots.content));
        return 1;
    }
    std::vector<std::string> problems;
    const auto references = MakeReferences(*sources, ReadLevelFile, problems);
    for (const std::string& problem : problems) PrintError(problem);

    const LevelAssetDatabase levels("main", references);
    const auto configuration = Configuration::Read(fileRoots.content);
    ShippedDifficulty shipped(configuration.difficulty);
    const DynamicDifficultyAdjustmentDataIds difficulty(shipped);
    const Player player{access, difficulty, number(2, 200), number(5, 0),
                        configuration.StreakRewards(number(6, 0))};
    if (number(3, 0) < 1) PlayDreams(player, templates);
    const int last = number(4, levels.NumAvailable());
    for (int i = std::max(number(3, 1), 1); i <= std::min(last, levels.NumAvailable()); ++i) {
        PlayWithSeeds(player, *levels.Get(i - 1, "")->LoadAsset(), i);
        for (const auto& track : references.levels.tracks)
            if (references.levels.FindTrack(i - 1, track.trackId))
                PlayWithSeeds(player, *levels.Get(i - 1, track.trackId)->LoadAsset(), i);
    }
    if (std::max(number(3, 0), last) <= levels.NumAvailable()) return hasError;
    PrintError(Format("The last level is {0}", levels.NumAvailable()));
    return 1;
}
