/*
 * Passes each request for content to a registered factory or to the default one. Find looks for a
 * candidate, Choose makes sure that it is loaded, and the two Create routines try the default
 * factory if the chosen one leaves the result empty. CreateAssets sends both parts of a level's
 * content through these same routines and only hands them over as a pair.
 */
#include "GameViewContentFactories.h"

#include "GameViewContentAssetInstances.h"
#include "foundation/log/log.h"

#include <algorithm>

void GameViewContentFactories::Register(IGameViewContentFactory& gameViewContentFactory) {
    // Keeps only the pointer, so the factory must stay alive until it is unregistered. The order
    // of registration is the order of preference.
    registeredFactories_.push_back(&gameViewContentFactory);
}

void GameViewContentFactories::Unregister(IGameViewContentFactory& gameViewContentFactory) {
    const auto found = std::ranges::find(registeredFactories_, &gameViewContentFactory);
    if (found != registeredFactories_.end()) registeredFactories_.erase(found);
}

// For example, while the bundle for bonus levels isn't downloaded, their factory supports the
// context but isn't ready, so it is passed over. If no other factory fits, the result is null.
IGameViewContentFactory* GameViewContentFactories::Find(const LevelPlayingContext& context) const {
    const auto found = std::ranges::find_if(registeredFactories_, [&](const auto* factory) {
        return factory->CanCreateValidContent(context) &&
               factory->IsContentReadyToBeLoaded(context);
    });
    return found == registeredFactories_.end() ? nullptr : *found;
}

// Asks each factory that supports the context, ready or not, and not just the first one as Find
// does, because the choice may have been different when the content was created.
void GameViewContentFactories::Unload(const LevelPlayingContext& context) {
    for (IGameViewContentFactory* const factory : registeredFactories_)
        if (factory->CanCreateValidContent(context)) factory->Unload(context);
}

Routine GameViewContentFactories::WaitForContentToBeLoaded(LevelPlayingContext context,
                                                           EnumeratorResult<bool> loadSucceded) {
    // Stays false if no registered factory fits, whatever value the caller passed in.
    loadSucceded.value = false;
    if (IGameViewContentFactory* const factory = Find(context))
        co_yield factory->WaitForContentToBeLoaded(context, loadSucceded);
}

Routine GameViewContentFactories::Choose(LevelPlayingContext context,
                                         EnumeratorResult<IGameViewContentFactory*> chosen) {
    // Set first, so each way out of this routine leaves a factory that callers can use without a
    // null check.
    chosen.value = &defaultFactory_;
    IGameViewContentFactory* const factory = Find(context);
    if (!factory) co_return;
    EnumeratorResult<bool> loaded;
    loaded.value = factory->IsContentLoaded(context);
    if (!loaded) co_yield factory->WaitForContentToBeLoaded(context, loaded);
    if (loaded)
        chosen.value = factory;
    else
        Log::Error(LogCategory{"LevelView"},
                   "The content for {0} can't be loaded. Using that of main levels",
                   context.GetFullContextKey());
}

Routine GameViewContentFactories::CreateViewContent(
    LevelPlayingContext context, EnumeratorResult<Ref<IGameViewContent>> result) {
    EnumeratorResult<IGameViewContentFactory*> factory;
    co_yield Choose(context, factory);
    co_yield factory.value->CreateViewContent(context, result);
    // Covers a factory that was loaded but created nothing. A failed load has already led to the
    // default factory in Choose.
    if (!result.value) co_yield defaultFactory_.CreateViewContent(context, result);
}

Routine GameViewContentFactories::CreateBackgroundContent(
    LevelPlayingContext context, EnumeratorResult<Ref<IGameViewBackgroundContent>> result) {
    EnumeratorResult<IGameViewContentFactory*> factory;
    co_yield Choose(context, factory);
    co_yield factory.value->CreateBackgroundContent(context, result);
    if (!result.value) co_yield defaultFactory_.CreateBackgroundContent(context, result);
}

Routine GameViewContentFactories::CreateAssets(
    LevelPlayingContext context, EnumeratorResult<std::shared_ptr<IGameViewContentAssets>> assets) {
    // Passes this object as the factory, so both parts get the choice and the fallback above. The
    // background and the view content are each chosen separately.
    const auto both = std::make_shared<GameViewContentAssetInstances>(*this);
    co_yield both->LoadAssets(context);
    // With only one part, assets keeps its old value, so callers must check it.
    if (both->GetGameViewContent() && both->GetGameViewBackgroundContent()) assets.value = both;
}
