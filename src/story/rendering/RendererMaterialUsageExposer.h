// Exposes the material of a component that draws. SetMaterial only takes effect at the next call of
// GetGameObject.
#pragma once
#include "IMaterialUsageExposer.h"
#include "engine/node/node.h"

template <class T> class RendererMaterialUsageExposer final : public IMaterialUsageExposer {
public:
    explicit RendererMaterialUsageExposer(T& renderer)
        : renderer_(renderer), material_(renderer.UsedMaterial()) {}

    std::vector<SharedMaterial> GetMaterials() const override {
        return material_ ? std::vector{material_} : std::vector<SharedMaterial>();
    }
    void SetMaterial(const SharedMaterial& oldMaterial, SharedMaterial newMaterial) override {
        if (material_ && material_ == oldMaterial) material_ = std::move(newMaterial);
    }
    Node& GetGameObject() override {
        if (material_) renderer_.UsedMaterial() = material_;
        return renderer_.Owner();
    }

private:
    T& renderer_;
    SharedMaterial material_;
};
