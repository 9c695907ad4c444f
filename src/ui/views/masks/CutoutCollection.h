#pragma once
#include "MaskOverlayCutout.h"

#include <memory>
#include <set>
#include <vector>

using SharedCutout = std::shared_ptr<MaskOverlayCutout>;

struct ICutoutSet {
    virtual ~ICutoutSet() = default;
    virtual const std::vector<SharedCutout>& EnumerateCutouts() const = 0;  // later ones are on top
};

class CutoutCollection : public ICutoutSet {
public:
    ~CutoutCollection() override {
        Remove([](const SharedCutout&) { return true; });
    }

    using Layer = std::optional<std::string>;
    using Id = std::optional<std::string>;

    // Doesn't raise ContentChanged. Each change to the new cutout does.
    SharedCutout AddCutout(Layer layer = {});
    void RemoveCutout(const SharedCutout& cutout);
    void RemoveAllCutoutsFromLayer(const Layer& layer);  // empty: those without a layer
    void Clear();                                        // also disables the collection

    // The collection is enabled as long as at least one id has enabled it and not disabled it
    // again.
    void Enable(const Id& id = {});
    void Disable(const Id& id = {});
    bool Enabled() const { return !enabledIds_.empty(); }

    const std::vector<SharedCutout>& EnumerateCutouts() const override { return cutouts_; }
    void MarkDirty() { ContentChanged.Raise(); }
    Event<> ContentChanged;  // also raised when one of the cutouts changes

private:
    void Remove(const std::function<bool(const SharedCutout&)>& leaves);

    std::vector<SharedCutout> cutouts_;
    std::set<Id> enabledIds_;
};
