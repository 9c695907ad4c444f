// Visuals of the collections in the stash.
#pragma once
#include "PresentableCollectableItem.h"
#include "engine/node/template_path.h"
#include "foundation/records/marks.h"

struct Picture;

struct StashCollectionData {
    std::string collectionId;
    std::string episodeId;
    std::string readableName;
    TemplatePath title;  // with a StashCollectionText
    const Picture* background = nullptr;
    std::vector<StashCollectionItemData> items;

    void Members(MemberList& m);
};

struct StashVisualsDatabase {
    static constexpr const char* path = "Stash/StashVisualsDatabase";

    std::vector<StashCollectionData> stashCollectionData;  // a collection's first entry wins

    void Members(MemberList& m) { m("stashCollectionData", stashCollectionData); }
    const StashCollectionData* Find(std::string_view collectionId) const;  // or null
};

// The "Stash" section of the configuration.
struct StashConfig {
    int MaxCollectionsShownInWildCardView = 0;

    void Members(MemberList& m) {
        m("MaxCollectionsShownInWildCardView", MaxCollectionsShownInWildCardView);
    }
};
