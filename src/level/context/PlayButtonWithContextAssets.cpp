/*
 * Swaps the default play button for a look supplied by a feature when one fits the level.
 * UpdateVisuals decides synchronously what is needed and starts a fiber for the loading. At its
 * end the fiber either attaches the new look or brings the default button back. Only one load runs
 * at a time.
 */
#include "PlayButtonWithContextAssets.h"

#include "foundation/records/members.h"

#include <algorithm>

bool PlayButtonContextAssets::HasAssetsMatchingContext(const LevelPlayingContext& context) const {
    return std::ranges::any_of(registeredContextAssets_,
                               [&](const auto* assets) { return assets->HasValidAsset(context); });
}

Routine PlayButtonContextAssets::CreateContextAssetInstance(
    LevelPlayingContext context, EnumeratorResult<PlayButtonAsset> assetResult) {
    assetResult.value = nullptr;
    // Goes through the providers in the order of registration. One that claims to have an asset
    // but delivers null doesn't end the search.
    for (std::size_t i = 0; i < registeredContextAssets_.size() && !assetResult.value; ++i)
        if (registeredContextAssets_[i]->HasValidAsset(context))
            co_yield registeredContextAssets_[i]->CreateInstance(context, assetResult);
}

void PlayButtonWithContextAssets::Members(MemberList& m) {
    m("defaultButton", defaultButton_);
    m("pivot", pivot_);
}

void PlayButtonWithContextAssets::UpdateVisuals(const LevelPlayingContext& context) {
    latestContext_ = context;
    if (!loadFiber_.IsTerminated()) return;  // the running load uses latestContext_ at its end
    if (cachedAsset_) {
        // A look that also fits the new context is kept, which saves a reload.
        if (cachedAsset_->IsContextValid(context)) return;
        std::exchange(cachedAsset_, nullptr)->Delete();
    }
    const bool hasFace =
        contextAssetsCreator_ && contextAssetsCreator_->HasAssetsMatchingContext(context);
    // The default button is already hidden while the look is loading.
    defaultButton_->SetActive(!hasFace);
    if (hasFace) loadFiber_.Start(LoadAndAttachAsset(context));
}

// The next level may have changed by the time the asset is loaded. The fiber is a member, so `this`
// stays valid.
Routine PlayButtonWithContextAssets::LoadAndAttachAsset(LevelPlayingContext context) {
    EnumeratorResult<PlayButtonAsset> result;
    co_yield contextAssetsCreator_->CreateContextAssetInstance(context, result);
    const PlayButtonAsset face = result;
    // Checks against the latest context, not the one the load began with.
    if (face && face->IsContextValid(latestContext_)) {
        face->Attach(*pivot_);
        face->Initialize(latestContext_);
        cachedAsset_ = face;
        co_return;
    }
    if (face) face->Delete();
    defaultButton_->SetActive(true);
}
