// A sample of a live feature that opens at a level. Copy this folder to begin a new one. It counts
// the levels that are won while it's on. docs/live-features.md explains it.
#pragma once
#include "engine/canvas/text.h"
#include "liveops/progression/IProgressionFeatureClient.h"
#include "liveops/progression/ProgressionFeatureAssets.h"
#include "liveops/progression/ProgressionFeatureFactory.h"

// The settings of each run in the calendar.
struct ThemedSampleMetaData {
    std::string Theme;
    void Members(MemberList& m) {
        m("Theme", Theme,
          "\"ThemedSampleWinter\" is the folder Winter in content/Themes/ThemedSample");
    }
};

// What the player has done in a run.
struct ThemedSampleState : FeatureInstanceCustomData {
    int levelsWon = 0;
    void Members(MemberList& m) override;
};

struct ThemedSampleHandler : FeatureTypeHandler<ThemedSampleState, ThemedSampleMetaData> {
    std::string_view FeatureType() const override { return "themed-sample"; }
    int MetaDataVersion() const override { return 1; }
    void MergeFeatureInstanceStates(ThemedSampleState& toMerge, const ThemedSampleState& current,
                                    const ThemedSampleState& cloud) const override {
        toMerge.levelsWon = std::max(current.levelsWon, cloud.levelsWon);
    }
};

// The feature's screen. The intro and the info don't need a class.
class ThemedSampleView : public ProgressionFeatureView {
public:
    void Members(MemberList& m) override { m("levels", levels_); }
    void ShowLevels(int won, int all) const;

private:
    Ref<Text> levels_;
};

// What the themes contain besides the intro, the info and the button.
struct ThemedSampleAssets : ProgressionFeatureAssetModel {
    using ProgressionFeatureAssetModel::ProgressionFeatureAssetModel;
    ThemedSampleView& CreateMainView() { return Create<ThemedSampleView>("ThemedSampleView"); }
};

class ThemedSample : IProgressionFeatureClient {
public:
    ThemedSample(IFeatureManager& features, const ProgressionFeatureThemes& themes,
                 const ProgressionFeatureFactory& factory, IViewPresentation& viewPresentation);

private:
    std::shared_ptr<ThemedSampleState> State() const {
        return features_.GetFeatureInstanceCustomData(handler_);
    }
    bool ShouldDeactivateFeatureEarly() override;
    void OnLevelWon(const LevelPlayingContext&) override;
    Routine FeatureButtonFlow() override;

    IFeatureManager& features_;
    IViewPresentation& viewPresentation_;
    ThemedSampleHandler handler_;
    ProgressionFeatureAssets<ThemedSampleAssets, ThemedSampleMetaData> assets_;
    ProgressionFeatureButtonController button_;
};
