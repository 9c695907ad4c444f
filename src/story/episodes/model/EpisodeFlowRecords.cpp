#include "EpisodeFlowRecords.h"

void AddEpisodeFlowRecords() {
    static const bool added = [] {
        using Records = Kinds<EpisodeFlowData>;
        Records::Add<HomeFlowData>("Home");
        Records::Add<InteriorFlowData>("Interior");
        Records::Add<SalonFlowData>("Salon");
        Records::Add<WardrobeFlowData>("Wardrobe");
        return true;
    }();
    (void)added;
}
