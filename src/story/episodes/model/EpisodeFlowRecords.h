// An episode's data for its four screens. Scenes are given by their ids, such as "Wrenna/home".
#pragma once
#include "EpisodeFlowData.h"
#include "story/locations/WeakObjectReference.h"

// The scenes that a screen begins with, so that they can be kept ready.
struct IEpisodeFlowCutsceneProvider {
    virtual ~IEpisodeFlowCutsceneProvider() = default;
    virtual std::vector<WeakObjectReference> IterateCutscenes() const = 0;
};

struct HomeFlowData final : EpisodeFlowData, IEpisodeFlowCutsceneProvider {
    HomeFlowData() { id = "Home"; }

    // Has no effect, because LumoraSceneActiveProvider always looks for the place "Lumora".
    std::string lumoraSceneId = "Lumora";
    WeakObjectReference defaultCutscene;
    WeakObjectReference lumoraCutscene;  // used after the first task in the place "Lumora"

    void Members(MemberList& m) override {
        EpisodeFlowData::Members(m);
        m("lumoraSceneId", lumoraSceneId);
        m("defaultCutscene", defaultCutscene);
        m("lumoraCutscene", lumoraCutscene);
    }
    std::vector<WeakObjectReference> IterateCutscenes() const override {
        return {defaultCutscene, lumoraCutscene};
    }
};

struct SingleSceneFlowData : EpisodeFlowData, IEpisodeFlowCutsceneProvider {
    WeakObjectReference cutscene;

    void Members(MemberList& m) override {
        EpisodeFlowData::Members(m);
        m("cutscene", cutscene);
    }
    std::vector<WeakObjectReference> IterateCutscenes() const override { return {cutscene}; }
};

struct InteriorFlowData final : SingleSceneFlowData {
    InteriorFlowData() { id = "Interior"; }
};
struct SalonFlowData final : SingleSceneFlowData {
    SalonFlowData() { id = "Salon"; }
};
struct WardrobeFlowData final : SingleSceneFlowData {
    WardrobeFlowData() { id = "Wardrobe"; }
};

// Called by the game, and by the tool that packs episodes.
void AddEpisodeFlowRecords();
