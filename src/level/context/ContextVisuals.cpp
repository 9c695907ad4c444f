/*
 * Applies a level's context to nodes, colours, pictures and texts. LevelPlayingContextVisualizer
 * gets the context of the next available level and passes it to the visuals below its node. Most
 * of these compare it with their own list of entries, where a full match is preferred and a
 * partial match is an optional fallback. The entries' contexts are built from three identifiers
 * after their members have been read.
 */
#include "ContextVisuals.h"

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "level/next/ILevelInfoFetcher.h"
#include "ui/languages/L.h"

#include <algorithm>

void LevelPlayingContextDataContainer::Members(MemberList& m) {
    m("flow", playFlowIdentifier_);
    m("type", levelTypeIdentifier_);
    m("difficulty", levelDifficultyIdentifier_);
}

// The derived entries call the base version first, so that each also has the flow, type and
// difficulty from which OnMembersRead builds its context.
void LevelPlayingContextObject::Members(MemberList& m) {
    LevelPlayingContextDataContainer::Members(m);
    m("object", gameObject);
}

void LevelPlayingContextGraphics::Members(MemberList& m) {
    LevelPlayingContextDataContainer::Members(m);
    m("colour", mainGraphicsColor);
    m("shadowColour", shadowColor);
    m("outlineColour", outlineColor);
    m("shadow", shadowEnabled);
    m("outline", outlineEnabled);
}

void LevelPlayingContextSprite::Members(MemberList& m) {
    LevelPlayingContextDataContainer::Members(m);
    m("picture", sprite);
}

namespace {
bool IsFullMatch(const LevelPlayingContextDataContainer& entry,
                 const LevelPlayingContext& context) {
    return entry.Context().GetMatchResult(context) == LevelPlayingContextMatch::Full;
}

// Returns the first full match in list order, even if a partial match stands before it. With a
// partial match at 0 and full matches at 1 and 2, the result is entry 1. Without a full match,
// it's the best partial one or null, depending on usePartialMatch. The pointer leads into
// `entries`, so it's only good while that list is unchanged.
template <class T> const T* FindEntry(const std::vector<T>& entries,
                                      const LevelPlayingContext& context, bool usePartialMatch) {
    const auto found =
        std::ranges::find_if(entries, [&](const T& entry) { return IsFullMatch(entry, context); });
    if (found != entries.end()) return &*found;
    return usePartialMatch ? LevelPlayingContextUtility::FindBestPartialResult(context, entries)
                           : nullptr;
}
}  // namespace

// ---------------------------------------------------------------- nodes to show
void LevelPlayingContextObjectSelector::Members(MemberList& m) {
    m("usePartialMatchAsDefault", usePartialMatchAsDefault_);
    m("contextObjects", contextObjects_);
}

void LevelPlayingContextObjectSelector::UpdateVisuals(const LevelPlayingContext& context) {
    bool isAnyShown = false;
    for (const LevelPlayingContextObject& entry : contextObjects_) {
        const bool fits = IsFullMatch(entry, context);
        // Sets every node, not just the fitting ones, so that what an earlier context showed is
        // hidden again. Several nodes can be shown at once if their entries all match fully.
        entry.gameObject->SetActive(fits);
        isAnyShown |= fits;
    }
    // The fallback has to wait for the end of the loop, since only then is it known that nothing
    // matched fully. By now all the nodes are hidden, and they stay so if there is no partial
    // match either.
    if (isAnyShown || !usePartialMatchAsDefault_) return;
    if (const auto* const best =
            LevelPlayingContextUtility::FindBestPartialResult(context, contextObjects_))
        best->gameObject->SetActive(true);
}

// ---------------------------------------------------------------- colours, pictures and texts
void LevelPlayingContextColorSwitcher::Members(MemberList& m) {
    m("mainGraphics", mainGraphics_);
    m("usePartialMatchAsDefault", usePartialMatchAsDefault_);
    m("contexts", contexts_);
}

void LevelPlayingContextColorSwitcher::UpdateVisuals(const LevelPlayingContext& context) {
    const auto* const entry = FindEntry(contexts_, context, usePartialMatchAsDefault_);
    if (!entry) return;
    // A graphic that isn't a text has just the main colour to set. The outline and shadow of the
    // entry are ignored for it.
    auto* const text = dynamic_cast<Text*>(mainGraphics_.Get());
    if (!text) {
        mainGraphics_->colour = entry->mainGraphicsColor;
        return;
    }
    // Starts from the current style, so that whatever isn't a colour set below stays as it was.
    TextStyle style = text->Style();
    style.colour = entry->mainGraphicsColor;
    // A disabled outline or shadow is made fully transparent instead of being skipped. Otherwise
    // the one from the previous entry would remain visible.
    style.outlineColour =
        entry->outlineEnabled ? entry->outlineColor : entry->outlineColor.WithAlpha(0);
    style.shadowColour =
        entry->shadowEnabled ? entry->shadowColor : entry->shadowColor.WithAlpha(0);
    text->SetStyle(style);
}

void LevelPlayingContextImageSwitcher::Members(MemberList& m) {
    m("icon", icon_);
    m("usePartialMatchAsDefault", usePartialMatchAsDefault_);
    m("spriteContexts", spriteContexts_);
}

void LevelPlayingContextImageSwitcher::UpdateVisuals(const LevelPlayingContext& context) {
    if (const auto* const entry = FindEntry(spriteContexts_, context, usePartialMatchAsDefault_))
        icon_->picture = entry->sprite;
}

void LevelPlayingContextLevelDifficultyTagStrings::Members(MemberList& m) { m("text", text_); }

// Looks at the difficulty alone, not at the flow or type. A difficulty other than these three
// leaves the text as it is.
void LevelPlayingContextLevelDifficultyTagStrings::UpdateVisuals(
    const LevelPlayingContext& context) {
    if (context.IsDifficultyAFullMatch("Normal"))
        text_->Set(L::Get("NORMAL LEVEL"));
    else if (context.IsDifficultyAFullMatch("Hard"))
        text_->Set(L::Get("HARD LEVEL"));
    else if (context.IsDifficultyAFullMatch("VeryHard"))
        text_->Set(L::Get("SUPER HARD LEVEL"));
}

// ---------------------------------------------------------------- updating them
void LevelPlayingContextVisualizer::InjectAvailableContext(
    IAvailableLevelPlayingContext& availableContext) {
    // The pointer must be set before UpdateVisuals, which does nothing without it. The direct call
    // shows the present state, and the connection takes care of later changes.
    availableLevelPlayingContext_ = &availableContext;
    UpdateVisuals();
    contextChanged_ = availableContext.ContextChanged.Connect(
        [this](const LevelPlayingContext&) { UpdateVisuals(); });
}

// Can be called at any time. Calls made before the context source is injected, or while there are
// no visuals below the node, return early and don't use up the one update that onlyAllowOneUpdate
// permits.
void LevelPlayingContextVisualizer::UpdateVisuals() {
    const auto all = Owner().FindAllBelow<ILevelPlayingContextVisuals>(Search::All);
    if (all.empty() || !availableLevelPlayingContext_) return;
    // The exchange stands first so that the flag is set on each call that gets here. The first
    // such call sees false and continues. Later ones see true and stop if only one update is
    // allowed.
    if (std::exchange(updatedVisuals_, true) && onlyAllowOneUpdate_) return;
    // Asked for once, so that all visuals get the same context.
    const LevelPlayingContext context =
        availableLevelPlayingContext_->GetContextForNextAvailableLevel();
    for (auto* const visuals : all) visuals->UpdateVisuals(context);
}
