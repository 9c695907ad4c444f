/*
 * Fills the parameters that events about levels share. The constructor takes them from several
 * sources in turn: the session's context and level info, the metrics of the attempt, the collector
 * for the main levels and the level's reward. Goals and rewards are lists, so they are flattened
 * to text, as JSON or joined with commas. Members then pairs each value with its parameter name.
 * The adjusted moves don't come from the constructor but from SetMovesAdjusted.
 */
#include "LevelEventBase.h"

#include "DataCollectors.h"
#include "ILevelMetricsReader.h"
#include "board/level/LevelAsset.h"
#include "board/play/IGameboardFacade.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"
#include "level/next/ILevelInfo.h"
#include "level/rewards/ILevelRewardGetter.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "rewards/core/RewardPackage.h"

namespace {
std::string NamesOfColors(MatchColors colors) {
    std::string names;
    // A colour is listed if all its bits are set in `colors`. None has to be left out by name,
    // because a value without bits would pass that test for any colours.
    for (const MatchColors one : MatchColorsUtility::AllColors)
        if (one != MatchColors::None && (colors & one) == one)
            names += (names.empty() ? "" : ", ") + std::string(NameOfChoice(one));
    // If nothing matched, the text is "None" and not empty.
    return names.empty() ? "None" : names;
}

std::string GroupOfContext(const LevelPlayingContext& context) {
    // The main flow is tested first, so it wins if a context matches both. Any other context gives
    // an empty text.
    if (FlowContextMatching::IsMainFlow(context)) return "main";
    return FlowContextMatching::IsNightmareLevel(context) ? "nightmares" : "";
}
}  // namespace

void GoalDataForAnalytics::Members(MemberList& m) {
    m("id", id);
    m("color", color);
    m("goalLeft", goalLeft);
    m("goalHealthLeft", goalHealthLeft);
}

void LevelEventBase::Members(MemberList& m) {
    m("MovesAdjusted", MovesAdjusted);
    m("MovesAdjustedByIds", MovesAdjustedByIds);
    m("Difficulty", Difficulty);
    m("IsTutorial", IsTutorial);
    m("LevelGoalPiecesTotal", LevelGoalPiecesTotal);
    m("LevelTypeOfGoalsNumber", LevelTypeOfGoalsNumber);
    m("LevelGoals", LevelGoals);
    m("LevelType", LevelType);
    m("LevelSessionContext", LevelSessionContext);
    m("LevelSessionContextGroup", LevelSessionContextGroup);
    m("LevelNumber", LevelNumber);
    m("LevelNumberReachedInMain", LevelNumberReachedInMain);
    m("IsLoopingMainLevels", IsLoopingMainLevels);
    m("LevelSeed", LevelSeed);
    m("LevelFilename", LevelFilename);
    m("AssetBundleName", AssetBundleName);
    m("LevelDatabaseName", LevelDatabaseName);
    m("LevelDatabaseRevision", LevelDatabaseRevision);
    m("LevelHash", LevelHash);
    m("LevelRewards", LevelRewards);
    // The base adds its own parameters to the list. Without this call they would be missing from
    // the event.
    BasicEvent::Members(m);
}

LevelEventBase::LevelEventBase(const LevelEventSources& sources) {
    FillLevelData(sources.data);
    FillGoalData(sources);
    // These two values are as old as the collector's last Refresh. If there was none, the number
    // is -1.
    LevelNumberReachedInMain = sources.mainData.LevelNumberReachedInMain();
    IsLoopingMainLevels = sources.mainData.IsLoopingMainLevels();
    // LevelRewards is optional and isn't set when the level has no reward.
    if (const auto reward = sources.levelRewardGetter.TryFindReward())
        LevelRewards = JoinRewards(reward->gameItemsPackage.items);
}

void LevelEventBase::FillLevelData(const ILevelSessionData& data) {
    const LevelPlayingContext& context = data.Context();
    Difficulty = context.Difficulty();
    LevelType = context.LevelType();
    LevelSessionContext = context.FlowContext();
    LevelSessionContextGroup = GroupOfContext(context);

    // The pointer is used without a check, so the session must already hold its level info when an
    // event is made. FillGoalData relies on the metrics in the same way.
    const ILevelInfo& info = *data.GetCustomData<ILevelInfo>();
    const ILumoraLevel& level = info.LumoraLevel();
    IsTutorial = level.TutorialDefinition() != nullptr;
    // The number in the database. Unlike LevelNumber(), it's the same when the level is repeated.
    LevelNumber = level.LevelIndex() + 1;
    LevelFilename = level.FileName();
    const auto asset = level.LevelAsset();
    // A level without an asset still gets the parameter, with an empty text.
    LevelHash = asset ? asset->ContentHash() : std::string();
    AssetBundleName = info.DatabaseInfo().levelAssetDatabaseBundleName;
    LevelDatabaseName = info.DatabaseInfo().levelAssetDatabaseId;
    LevelDatabaseRevision = info.DatabaseInfo().levelAssetDatabaseRevision;
}

void LevelEventBase::FillGoalData(const LevelEventSources& sources) {
    const auto& metrics = *sources.data.GetCustomData<ILevelMetricsReader>();
    const std::vector<IGoalData*> goals = metrics.GetGoalsLeft();
    LevelGoalPiecesTotal = metrics.TotalGoalPieces();
    // Taken from the same list that is encoded as LevelGoals, so the number always matches the
    // entries there.
    LevelTypeOfGoalsNumber = int(goals.size());
    LevelGoals = JsonSerializer::Encode(ConvertGoalDataToJson(goals, sources.gameboard));
    LevelSeed = metrics.Seed();
}

std::vector<GoalDataForAnalytics> LevelEventBase::ConvertGoalDataToJson(
    const std::vector<IGoalData*>& data, const IGameboardFacade& gameboard) {
    std::vector<GoalDataForAnalytics> goals;
    // Gives one entry for each goal, in the same order. The values are passed by position and must
    // follow the order of the fields in GoalDataForAnalytics. Two are strings and two are numbers,
    // so swapping either pair would still compile and put values under the wrong names.
    for (const IGoalData* const goal : data)
        goals.push_back({gameboard.ConvertPieceIdToReadableName(goal->PieceId()),
                         NamesOfColors(goal->Colors()), goal->GoalAmountLeft(),
                         goal->GoalHealthLeft()});
    return goals;
}

std::string LevelEventBase::JoinRewards(const std::vector<GameItemAmount>& gameItemAmounts) {
    std::string all;
    // Item x with amount 100 and item y with amount 2 give "x:100,y:2". The comma goes before each
    // item but the first, and an empty list gives an empty text.
    for (const auto& [id, amount] : gameItemAmounts)
        all += (all.empty() ? "" : ",") + id.ToString() + ":" + std::to_string(amount);
    return all;
}

std::string EndStateAsString(LevelState state) {
    return "level" + std::string(NameOfChoice(state));
}
