/*
 * Swaps a skeleton's clips for loaded ones on demand. The lists of names, ids and lengths become a
 * map once they are read, and Initialize adds the skeleton's unlisted clips; before it has run,
 * load requests do nothing. A request marks the clip in loadedClips_, then takes it from the
 * preloaded ones or starts a fiber, and both ways end in Apply. In loadedClips_, no entry means
 * not requested, null means requested, and a clip means ready.
 */
#include "StrippedAnimationLoader.h"

#include "engine/models/skeleton_animator.h"
#include "engine/node/node.h"
#include "foundation/log/log.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"

#include <algorithm>

static constexpr LogCategory clipLog{"Characters"};

// ---------------------------------------------------------------- the list
void StrippedAnimationLoader::Members(MemberList& m) {
    m("animationClipNames", animationClipNames_);
    m("animationClipIds", animationClipIds_);
    m("animationDurations", animationDurations_);
}

void StrippedAnimationLoader::OnMembersRead() {
    const std::size_t names = animationClipNames_.size();
    // With 5 names, 4 ids and 5 lengths, whole is 4: one clip is reported and the fifth name and
    // length are dropped, so that an index is valid in all three lists.
    const std::size_t whole =
        std::min({names, animationClipIds_.size(), animationDurations_.size()});
    if (whole < names)
        Log::Warning(clipLog, "{0} clips of \"{1}\" have no id or no length", names - whole,
                     Owner().Path());
    animationClipNames_.resize(whole);
    animationClipIds_.resize(whole);
    animationDurations_.resize(whole);
    animationClipsMap_.clear();
    for (std::size_t i = 0; i < whole; ++i)
        animationClipsMap_[animationClipNames_[i]] = {animationDurations_[i], animationClipIds_[i]};
}

void StrippedAnimationLoader::AddMapping(const std::string& clipName, float duration,
                                         std::string clipAssetId) {
    const auto found = std::ranges::find(animationClipNames_, clipName);
    // Taken before push_back, which may invalidate found. For a new name this is the old size,
    // which is where the new entries land.
    const auto place = std::size_t(found - animationClipNames_.begin());
    if (found == animationClipNames_.end()) {
        animationClipNames_.push_back(clipName);
        animationClipIds_.emplace_back();
        animationDurations_.emplace_back();
    }
    animationDurations_[place] = duration;
    // This must stay a copy, because the next line moves the id into the map.
    animationClipIds_[place] = clipAssetId;
    animationClipsMap_[clipName] = {duration, std::move(clipAssetId)};
}

float StrippedAnimationLoader::GetClipDuration(std::string_view clipName) const {
    const auto found = animationClipsMap_.find(clipName);
    return found != animationClipsMap_.end() ? found->second.clipDuration : -1;
}

// The pointer leads into the map. It survives the adding of other clips, since std::map doesn't
// move its entries, but not another reading of the members, which clears the map.
const std::string* StrippedAnimationLoader::TryGetClipGuid(std::string_view clipName) const {
    const auto found = animationClipsMap_.find(clipName);
    return found != animationClipsMap_.end() ? &found->second.clipId : nullptr;
}

// ---------------------------------------------------------------- loading
// Clips that aren't in the list are loaded by their own names.
void StrippedAnimationLoader::Initialize(ICharacterAnimationClipLoader& clipLoader) {
    clipLoader_ = &clipLoader;
    fiberRunner_ = std::make_unique<FiberRunner>();
    if (const auto* const sheet = Owner().Find<CharacterCustomizationConfiguration>())
        characterGuid_ = sheet->characterGuid;
    if (const auto* const skeleton = Owner().Find<SkeletonAnimator>())
        for (const ClipInfo& clip : skeleton->Clips())
            if (!animationClipsMap_.contains(clip.name))
                AddMapping(clip.name, clip.length, clip.name);
}

void StrippedAnimationLoader::LoadAnimation(const CharacterAnimation& animation) {
    // The loader is checked first, so a call before Initialize doesn't mark the animation as seen
    // and block later ones. Once it is seen, a failed clip can only be requested again by its
    // name.
    if (!clipLoader_ || !seenCharacterAnimations_.insert(animation).second) return;
    for (const std::string& clip : animation.AllClipNames()) LoadAnimation(clip);
}

void StrippedAnimationLoader::LoadAnimation(const std::string& clipName) {
    // The null entry made here stops a second request while the first is still running. It also
    // stays if the clip has no id.
    if (!clipLoader_ || !loadedClips_.try_emplace(clipName).second) return;
    const std::string* const id = TryGetClipGuid(clipName);
    if (!id) return;
    if (SharedClip clip = clipLoader_->TryFetchPreloadedAnimationClip(characterGuid_, *id))
        Apply(clipName, std::move(clip));
    else
        fiberRunner_->Run(Fetch(clipName, *id));
}

// Takes its strings by value, because the fiber goes on after LoadAnimation has returned.
Routine StrippedAnimationLoader::Fetch(std::string clipName, std::string clipId) {
    EnumeratorResult<SharedClip> result;
    co_yield clipLoader_->LoadAnimationClip(characterGuid_, std::move(clipId), result);
    // On failure the null entry is removed, so that the next request for this name isn't taken for
    // a repeated one.
    if (result.value)
        Apply(clipName, std::move(result.value));
    else
        loadedClips_.erase(clipName);
}

void StrippedAnimationLoader::Apply(const std::string& clipName, SharedClip clip) {
    loadedClips_[clipName] = clip;
    // The skeleton's clip is looked up by the loaded clip's own name, not by clipName. The name is
    // copied before the clip is handed over.
    const std::string replaced = clip->name;
    if (auto* const skeleton = Owner().Find<SkeletonAnimator>())
        skeleton->Replace(replaced, std::move(clip));
}

bool StrippedAnimationLoader::IsAnimationLoadedOrLoading(
    const CharacterAnimation& animation) const {
    return seenCharacterAnimations_.contains(animation);
}

bool StrippedAnimationLoader::IsAnimationLoaded(std::string_view clipName) const {
    const auto found = loadedClips_.find(clipName);
    return found != loadedClips_.end() && found->second;
}

// Also true for an animation without clips, as there is nothing to wait for.
bool StrippedAnimationLoader::IsAnimationLoaded(const CharacterAnimation& animation) const {
    return std::ranges::all_of(animation.AllClipNames(),
                               [this](const std::string& name) { return IsAnimationLoaded(name); });
}
