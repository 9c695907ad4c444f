#include "BackStageAssets.h"

#include "BackStageMainView.h"
#include "engine/node/templates.h"

BackStageMainView& BackStageAssets::CreateBackStageMainView() const {
    return CreateView<BackStageMainView>("BackStage/BackStageMainView");
}

const BackStageSetup& BackStageAssets::GetBackStageSetup() const {
    static const BackStageSetup nobody;
    const auto* const written = Templates::Current().FindData<BackStageSetup>(BackStageSetup::path);
    return written ? *written : nobody;
}

BackStageLockedCharacterView& BackStageAssets::CreateBackStageLockedCharacterView() const {
    return CreateView<BackStageLockedCharacterView>("BackStage/BackStageLockedCharacterView");
}
