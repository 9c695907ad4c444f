// Loads the parts of the dream that is due. They're unloaded when the player has won the dream and
// leaves it, or immediately if the dream is skipped.
#pragma once
#include "IVideoMatchLevels.h"
#include "foundation/records/members.h"

#include <set>
#include <vector>

struct IAssetBundleGroup;
struct IAssetBundleGroupFactory;
struct IAssetBundleGroupRepository;
struct ILevelSessionEvents;
struct IVideoMatchLevelsDatabaseLoader;
struct IVideoMatchLevelsDownloader;
struct VideoMatchLevel;

// Parts that developers can remove from all dreams, to see how the game copes.
NAMED_ENUM(DreamPart, nothing, board, button, view, film, scene, frame, reward)

struct VideoMatchLevelsAssetsServices {
    IVideoMatchLevelsDownloader& downloader;
    IVideoMatchLevels& levels;
    IVideoMatchLevelsDatabaseLoader& database;
    IAssetBundleGroupRepository& groups;
    IAssetBundleGroupFactory& groupFactory;
};

class VideoMatchLevelsAssets final : public IVideoMatchLevelsAssets {
public:
    VideoMatchLevelsAssets(const VideoMatchLevelsAssetsServices& services,
                           IVideoMatchLevelsEvents& events, ILevelSessionEvents& sessions);

    bool HasAvailableAssets() override;
    const std::string& GetLastRetrievedLevelAssetName() const override { return lastRetrieved_; }
    std::shared_ptr<const ILevelAsset> GetLevelAsset() override;
    std::string GetCutsceneAsset() const override;
    Routine LoadTemplate(VideoMatchLevelTemplate which, EnumeratorResult<Node*> result) override;
    const std::string_view* FindFilm(const std::string& path) const override;

    void RemovePart(DreamPart piece);

private:
    const VideoMatchLevel* DueLevel() const;
    bool HasBoard();
    std::shared_ptr<IAssetBundleGroup> GetAssetBundleGroup(const std::string& id);
    void WarnOfMissingPart(const std::string& id, const std::string& piece) const;

    const VideoMatchLevelsAssetsServices services_;
    std::shared_ptr<const ILevelAsset> board_;  // stays the same until the dream is over
    std::string boardOf_;                       // the dream that it belongs to
    std::string unloadAssetsFromId_, lastRetrieved_;
    DreamPart removedPart_ = DreamPart::nothing;
    mutable std::set<std::string> loggedMissing_;
    std::vector<Connection> connections_;
};
