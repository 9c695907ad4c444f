// All kinds of visual elements except for layers on textures.
#pragma once
#include "VisualCharacterElement.h"
#include "engine/draw/material.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "story/characters/loading/ICharacterOffsetPositionController.h"
#include "story/customizables/ITextureLayer.h"
#include "story/rendering/IMaterialUsageExposer.h"

#include <optional>

// Shows its own node.
class VisibilityToggleVisualCharacterElement final : public VisualCharacterElement {
public:
    void Apply() override;
    void Remove() override;
};

// Shows other nodes.
class EnableToggleVisualCharacterElement final : public VisualCharacterElement,
                                                 public ICustomMergeVisualCharacterElement {
public:
    std::vector<Ref<Node>> targets;

    void Members(MemberList& m) override;
    void Apply() override;
    void Remove() override;
    void CopyValuesFrom(Node& newCharacterRoot, Component& other) override;
};

// Blends other shapes into the part of the model on its node, for example for fuller cheeks.
class BlendWeightVisualCharacterElement final : public VisualCharacterElement {
public:
    struct BlendWeight {
        int blendShapeIndex = 0;
        float blendWeight = 0, blendWeightRemoved = 0;  // from 0 to 100
        void Members(MemberList& m);
    };
    std::vector<BlendWeight> blendWeights;

    void Members(MemberList& m) override;
    void Apply() override;
    void Remove() override;
};

// Sets the materials of other components. Remove does nothing, because the next look sets its own.
class SetMaterialsVisualCharacterElement final : public VisualCharacterElement,
                                                 public IMaterialUsageExposer,
                                                 public ICustomMergeVisualCharacterElement,
                                                 public ILayerTextureIgnored {
public:
    struct MaterialMapping {
        Ref<IDrawsWithMaterial> renderer;
        SharedMaterial material;
        void Members(MemberList& m);
    };
    std::vector<MaterialMapping> materialMappings;
    bool ignoredByLayeredTexture = false;

    void Members(MemberList& m) override;
    void Apply() override;
    void Remove() override {}
    std::vector<SharedMaterial> GetMaterials() const override;
    void SetMaterial(const SharedMaterial& oldMaterial, SharedMaterial newMaterial) override;
    Node& GetGameObject() override { return Owner(); }
    void CopyValuesFrom(Node& newCharacterRoot, Component& other) override;
    bool ShouldBeIgnoredByLayeredTexture() const override { return ignoredByLayeredTexture; }
};

// Replaces the material of whatever is drawn on its node. Remove restores the old one.
class OverrideMaterialVisualCharacterElement final : public VisualCharacterElement,
                                                     public IMaterialUsageExposer,
                                                     public ILayerTextureIgnored {
public:
    SharedMaterial materialToOverride;

    void Members(MemberList& m) override;
    void OnCreated() override;
    void Apply() override;
    void Remove() override;
    std::vector<SharedMaterial> GetMaterials() const override { return {materialToOverride}; }
    void SetMaterial(const SharedMaterial& oldMaterial, SharedMaterial newMaterial) override;
    Node& GetGameObject() override { return Owner(); }
    bool ShouldBeIgnoredByLayeredTexture() const override { return isActive_; }

private:
    void StoreMaterial(const IDrawsWithMaterial& renderer);
    std::optional<SharedMaterial> materialToRestore_;  // holds null if there was no material
    bool isActive_ = false;
};

// Keeps its node at a different size, whatever clips do to it.
class ScaleVisualCharacterElement final : public VisualCharacterElement {
public:
    float scale = 1;

    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override { scaled_ = {}; }
    void OnUpdate() override { ApplyScale(); }
    void Apply() override;
    void Remove() override;

private:
    void ApplyScale();
    std::optional<Vector3> defaultScale_;  // the scale before the first change
    bool isActive_ = false;
    Connection scaled_;
};

// Puts its node at an offset from the parent, as high heels need. Remove sets the offset to zero.
class OffsetPositionVisualCharacterElement final : public VisualCharacterElement,
                                                   public IOffsetPositionDisabler {
public:
    Vector3 offset;

    void Members(MemberList& m) override;
    void Apply() override { ChangeApplied(true, offset); }
    void Remove() override { ChangeApplied(false, {}); }
    void Disable() override { ChangeEnabled(false, {}); }
    void Enable() override { ChangeEnabled(true, currentOffset_); }

private:
    void ChangeApplied(bool applied, Vector3 newOffset);
    void ChangeEnabled(bool enabled, Vector3 newOffset);
    Vector3 currentOffset_;
    bool isOffsetEnabled_ = true, isApplied_ = false;
};
