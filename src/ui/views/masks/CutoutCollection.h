#pragma once
#include "MaskOverlayCutout.h"

#include <memory>
#include <set>
#include <vector>

using SharedCutout = std::shared_ptr<MaskOverlayCutout>;

struct ICutoutSet {
    virtual ~ICutoutSet() = default;
    virtual const std::vector<SharedCutout>& EnumerateCutouts() const = 0;  // later ones on top
};

class CutoutCollection : public ICutoutSet {
public:
    ~CutoutCollection() override {
        Remove([](const SharedCutout&) { return true; });
    }

    using Layer = std::optional<std::string>;
    using Id = std::optional<std::string>;

    // The first change of the new one is the first that anybody hears of it.
    SharedCutout AddCutout(Layer layer = {});
    void RemoveCutout(const SharedCutout& cutout);
    void RemoveAllCutoutsFromLayer(const Layer& layer);  // none: those without a layer
    void Clear();                                        // also all that has enabled it

    // It is enabled as long as one of those who asked for it hasn't changed their mind.
    void Enable(const Id& id = {});
    void Disable(const Id& id = {});
    bool Enabled() const { return !enabledIds_.empty(); }

    const std::vector<SharedCutout>& EnumerateCutouts() const override { return cutouts_; }
    void MarkDirty() { ContentChanged.Raise(); }
    Event<> ContentChanged;  // the collection, or one of its holes

private:
    void Remove(const std::function<bool(const SharedCutout&)>& leaves);

    std::vector<SharedCutout> cutouts_;
    std::set<Id> enabledIds_;
};
