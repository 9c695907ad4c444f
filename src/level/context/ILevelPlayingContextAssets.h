// Downloaded content for some kinds of levels, such as another background. A list in its archive
// assigns templates to contexts.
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

// The list in an archive. T is a component that the template must have.
class LevelPlayingContextPrefabs {
public:
    void Members(MemberList& m) { m("assets", assets_); }

    // Returns a new node, or null. If several entries match equally well, the first one wins.
    template <class T> std::unique_ptr<Node> CreateInstanceAs(const LevelPlayingContext& context,
                                                              bool supportsPartialMatches) const {
        return CreateBest(context, supportsPartialMatches, Has<T>);
    }
    // `index` selects one of the entries that match well enough. If it's too high, the last one is
    // used.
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

// If the archive isn't ready, call StartDownload before Load.
struct ILevelPlayingContextAssetsLoader {
    using Bundle = LevelPlayingContextAssetsBundle;
    virtual ~ILevelPlayingContextAssetsLoader() = default;
    virtual bool IsReadyToBeLoaded(const Bundle& bundle) const = 0;  // it has been downloaded
    virtual bool IsLoaded(const Bundle& bundle) const = 0;
    virtual void RemoveLoadedBundle(const Bundle& bundle) = 0;  // nodes created from it stay
    // Null if the archive isn't open or has no such list. The list lives until RemoveLoadedBundle.
    virtual const LevelPlayingContextPrefabs* Load(const Bundle& bundle) = 0;
    virtual Routine Load(Bundle bundle,
                         EnumeratorResult<const LevelPlayingContextPrefabs*> loaded) = 0;
    virtual Routine LoadAndCacheBundle(Bundle bundle, EnumeratorResult<bool> succeeded) = 0;
    virtual Routine StartDownload(Bundle bundle, EnumeratorResult<bool> succeeded) = 0;
};
