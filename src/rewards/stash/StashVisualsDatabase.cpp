#include "StashVisualsDatabase.h"

#include "engine/draw/picture.h"

#include <algorithm>

void StashCollectionData::Members(MemberList& m) {
    m("collectionId", collectionId);
    m("episodeId", episodeId);
    m("readableName", readableName, Mark::SourceText);
    m("title", title);
    m("background", background);
    m("items", items);
}

const StashCollectionData* StashVisualsDatabase::Find(std::string_view collectionId) const {
    const auto found =
        std::ranges::find(stashCollectionData, collectionId, &StashCollectionData::collectionId);
    return found == stashCollectionData.end() ? nullptr : &*found;
}
