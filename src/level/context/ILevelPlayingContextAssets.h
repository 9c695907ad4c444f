// Content for some kinds of levels that doesn't ship, such as another background: a list in an
// archive says which template or picture is for which context.
#pragma once
#include "ContextVisuals.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>

struct LevelPlayingContextPrefab : LevelPlayingContextDataContainer {
    void Members(MemberList& m) {
        LevelPlayingContextDataContainer::Members(m);
        m("prefab", prefab);
    }
    TemplatePath prefab;
};

// Asked for by the component that a template has to have. Of several that fit equally well the
// first one is taken.
class LevelPlayingContextPrefabs {
public:
    void Members(MemberList& m) { m("assets", assets_); }

    // A new node, or none.
    template <class T> std::unique_ptr<Node> CreateInstanceAs(const LevelPlayingContext& context,
                                                              bool supportsPartialMatches) const {
        return CreateBest(context, supportsPartialMatches, Has<T>);
    }
    // Of those that fit at least so well; beyond the last one it's the last.
    template <class T> std::unique_ptr<Node> CreateInstanceFromIndexAs(
        int index, const LevelPlayingContext& context,
        LevelPlayingContextMatch minimumRequiredMatch) const {
        return CreateFromIndex(index, context, minimumRequiredMatch, Has<T>);
    }
    template <class T>
    LevelPlayingContextMatch GetBestPossibleMatchAs(const LevelPlayingContext& context) const {
        return BestMatch(context, Has<T>);
    }
    int GetMatchCount(const LevelPlayingContext& context,
                      LevelPlayingContextMatch minimumRequiredMatch) const;

private:
    using IsSupported = bool (*)(const Node& original);
    template <class T> static bool Has(const Node& original) { return original.Find<T>(); }

    std::unique_ptr<Node> CreateBest(const LevelPlayingContext& context, bool partial,
                                     IsSupported isSupported) const;
    std::unique_ptr<Node> CreateFromIndex(int index, const LevelPlayingContext& context,
                                          LevelPlayingContextMatch minimum,
                                          IsSupported isSupported) const;
    LevelPlayingContextMatch BestMatch(const LevelPlayingContext& context,
                                       IsSupported isSupported) const;

    std::vector<LevelPlayingContextPrefab> assets_;
};

// Names an archive and the list in it.
struct LevelPlayingContextAssetsBundle {
    std::string bundleId, referenceGuid;
    void Members(MemberList& m) {
        m("bundleId", bundleId);
        m("databaseReference", referenceGuid);
    }
};

// First StartDownload, if it isn't ready, then LoadAndCacheBundle, then Load.
struct ILevelPlayingContextAssetsLoader {
    using Bundle = LevelPlayingContextAssetsBundle;
    virtual ~ILevelPlayingContextAssetsLoader() = default;
    virtual bool IsReadyToBeLoaded(const Bundle& bundle) const = 0;  // it's on this machine
    virtual bool IsLoaded(const Bundle& bundle) const = 0;
    virtual void RemoveLoadedBundle(const Bundle& bundle) = 0;  // what is shown out of it stays
    // Null when the archive isn't open or has no such list. It lives until the archive is removed.
    virtual const LevelPlayingContextPrefabs* Load(const Bundle& bundle) = 0;
    virtual Routine Load(Bundle bundle,
                         EnumeratorResult<const LevelPlayingContextPrefabs*> loaded) = 0;
    virtual Routine LoadAndCacheBundle(Bundle bundle, EnumeratorResult<bool> succeeded) = 0;
    virtual Routine StartDownload(Bundle bundle, EnumeratorResult<bool> succeeded) = 0;
};
