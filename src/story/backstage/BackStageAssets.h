// The views and the setup of the backstage area.
#pragma once
#include "story/locations/WeakObjectReference.h"

#include <vector>

class BackStageLockedCharacterView;
class BackStageMainView;

struct BackStageSetup {
    static constexpr const char* path = "BackStage/BackStageSetup";

    std::string backstageMainFlowCutscene;  // sets up the place and its people
    // Their buttons appear in this order. People whom the scene doesn't place get no button, and
    // people without an entry in BackStageConfiguration are "coming soon".
    std::vector<WeakObjectReference> backStageCustomizableCharacters;

    void Members(MemberList& m) {
        m("backstageMainFlowCutscene", backstageMainFlowCutscene);
        m("backStageCustomizableCharacters", backStageCustomizableCharacters);
    }
};

struct IBackStageAssets {
    virtual ~IBackStageAssets() = default;
    virtual BackStageMainView& CreateBackStageMainView() const = 0;
    virtual const BackStageSetup& GetBackStageSetup() const = 0;
    virtual BackStageLockedCharacterView& CreateBackStageLockedCharacterView() const = 0;
};

struct BackStageAssets final : IBackStageAssets {
    BackStageMainView& CreateBackStageMainView() const override;
    const BackStageSetup& GetBackStageSetup() const override;
    BackStageLockedCharacterView& CreateBackStageLockedCharacterView() const override;
};
