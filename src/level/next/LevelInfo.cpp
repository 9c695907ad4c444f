/*
 * Builds the description of the level that the player would start now. GetNext prefers a video
 * match level if one is available, and otherwise takes the main level that IEndOfContentLevels has
 * chosen. It fills one Info object with the level, its two play contexts and its database data.
 * That object owns or shares what it hands out, so its references stay valid while it lives.
 */
#include "LevelInfo.h"

#include "IEndOfContentLevels.h"
#include "IMainProgressionModel.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/level/LevelProxy.h"
#include "board/level/TutorialDefinition.h"
#include "board/level/UnboxingFeatureData.h"
#include "foundation/records/type_name.h"
#include "level/databases/LevelTracks.h"
#include "minigames/nightmares/IVideoMatchLevels.h"
#include "social/tournaments/endofcontent/ILumoraEocTournamentState.h"
#include "story/episodes/IEndOfStory.h"

namespace {
// The accessors for level data and file name dereference asset, so it must be set before they are
// called.
struct Level final : ILumoraLevel {
    int LevelNumber() const override { return number; }
    int LevelIndex() const override { return index; }
    LevelDifficulty Difficulty() const override { return difficulty; }
    LevelType GetLevelType() const override { return type; }
    std::string FileName() const override { return asset->Name(); }

    std::shared_ptr<const ILevelAsset> LevelAsset() const override {
        // Callers get null instead of an asset that has no level data.
        return asset->LevelData() ? asset : nullptr;
    }
    const ::TutorialDefinition* TutorialDefinition() const override {
        return Find<::TutorialDefinition>();
    }
    bool ShouldPlayTutorial() const override { return TutorialDefinition(); }
    bool HasUnboxing() const override {
        // An unboxing entry without moves counts as none.
        const auto* const unboxing = Find<UnboxingFeatureData>();
        return unboxing && !unboxing->unboxingMoves.empty();
    }

    template <class T> const T* Find() const {
        const auto data = asset->LevelData();  // the asset keeps it alive
        return data ? data->GetData<T>() : nullptr;
    }

    std::shared_ptr<const ILevelAsset> asset;
    int number = 0, index = 0;
    LevelType type{};
    LevelDifficulty difficulty{};
};

struct Info final : ILevelInfo {
    const LevelPlayingContext& Context() const override { return context; }
    const LevelPlayingContext& SecondaryContext() const override { return secondaryContext; }
    const ILumoraLevel& LumoraLevel() const override { return level; }
    const LevelDatabaseInfo& DatabaseInfo() const override { return databaseInfo; }
    const ILevelProxy* LevelProxy() const override { return levelProxy.get(); }
    ILevelAssetProxy* LevelAssetProxy() const override { return levelAssetProxy.get(); }

    Level level;
    LevelPlayingContext context, secondaryContext;
    LevelDatabaseInfo databaseInfo;
    std::shared_ptr<const ILevelProxy> levelProxy;
    std::unique_ptr<ILevelAssetProxy> levelAssetProxy;
};

// Number and index stay 0, since this level isn't taken from the main database. Type and
// difficulty keep their defaults if the level has no basic data.
Level SpecialLevel(std::shared_ptr<const ILevelAsset> asset) {
    Level level;
    if (const auto data = asset->LevelData())
        if (const auto* const basic = data->GetData<LevelBasicData>()) {
            level.type = basic->type;
            level.difficulty = basic->difficulty;
        }
    // Moved last, because the lines above still read from asset.
    level.asset = std::move(asset);
    return level;
}

// Index and number are separate: a repeated level can have index 37 and number 151.
Level MainLevel(const EndOfContentLevelDTO& next, int number) {
    Level level;
    level.asset = next.levelAsset;
    level.number = number;
    level.index = next.levelAssetDatabaseIndex;
    level.type = next.levelType;
    level.difficulty = next.difficulty;
    return level;
}
}  // namespace

std::shared_ptr<const ILumoraLevel> CreateMainLevel(const EndOfContentLevelDTO& next, int number) {
    return std::make_shared<Level>(MainLevel(next, number));
}

std::shared_ptr<ILevelInfo> LevelInfoGetter::GetNext() const {
    // Judged by story currency, not by how many levels are left.
    const bool reachedEndOfContent = services_.enoughStoryCurrencyReader.HasEnoughStoryCurrency();
    const bool isSpecial = IsVideoMatchLevelAvailable();
    // Called for a special level too, and may save a new choice of main level as it runs.
    const auto next = services_.endOfContentLevels.GetNext();
    if (!isSpecial && !next) return nullptr;

    auto info = std::make_shared<Info>();
    // next is dereferenced just when there is no special level, and the check above has made sure
    // that it then has a value. A progress of 41 gives number 42.
    info->level = isSpecial ? SpecialLevel(services_.videoMatchLevelsAssets.GetLevelAsset())
                            : MainLevel(*next, services_.mainProgression.GetProgress() + 1);
    info->context =
        LevelPlayingContext(FlowContext(reachedEndOfContent), NameOfChoice(info->level.type),
                            NameOfChoice(info->level.difficulty));
    info->secondaryContext = LevelPlayingContext(SecondaryFlowContext(reachedEndOfContent));
    if (next) info->levelProxy = next->levelProxy;
    // A special level ends here with empty database info and no asset proxy. Past this line next
    // has a value.
    if (isSpecial) return info;

    const ILevelAssetDatabase& database = services_.levelAssetDatabaseGetter.Get();
    info->databaseInfo = {database.Id(), database.GetAssetBundleName(), database.GetRevision()};
    info->levelAssetProxy = database.Get(next->levelAssetDatabaseIndex, "");
    return info;
}

// The level and its assets are reported by separate services, so both must be ready.
bool LevelInfoGetter::IsVideoMatchLevelAvailable() const {
    return services_.videoMatchLevels.HasAvailableLevel() &&
           services_.videoMatchLevelsAssets.HasAvailableAssets();
}

// The order sets the priority: a video match level wins over the story flows, and an active
// tournament wins over the plain end-of-content flow.
std::string LevelInfoGetter::FlowContext(bool reachedEndOfContent) const {
    if (IsVideoMatchLevelAvailable()) return services_.videoMatchLevels.PlayFlowIdentifier();
    if (!reachedEndOfContent) return std::string(PlayFlowIdentifiers::Main);
    if (services_.eocTournamentState.IsFeatureActive())
        return services_.eocTournamentState.TournamentFlowIdentifier();
    return std::string(PlayFlowIdentifiers::MainEndOfContent);
}

// Main levels also count for the tournament until the player has enough stars for the rest of the
// story.
std::string LevelInfoGetter::SecondaryFlowContext(bool reachedEndOfContent) const {
    // For a main level during an active tournament, the tournament's identifier is secondary
    // before the end and primary after it, so it is never given twice.
    const bool counts = services_.eocTournamentState.IsFeatureActive() && !reachedEndOfContent;
    return counts ? services_.eocTournamentState.TournamentFlowIdentifier() : "";
}
