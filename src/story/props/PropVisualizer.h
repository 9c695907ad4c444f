// Components of places and of furniture:
//
//   Table: { position: [1, 0, 0.9], LifecycleBroadcaster: {}, PropVisualizer: { prop: {
//       id: "table", name: "Work table", defaultVariationId: "table-broken", variations: [
//           { id: "table-broken", name: "Broken table", template: { guid: "table-broken" },
//             isUserSelectable: false }, … ] } } }
#pragma once
#include "Prop.h"
#include "engine/motion/scene_object_animation.h"
#include "story/customization/core/ICustomizableVisualizer.h"

// The position of a piece of furniture. The chosen variation is added below this node.
class PropVisualizer final : public Component,
                             public ICustomizableVisualizer,
                             public ICustomizableProvider,
                             public IObjectId {
public:
    void Members(MemberList& m) override;

    const std::string& CustomizableId() const override { return prop_->Id(); }
    void SetCustomizableId(std::string id) override { prop_->SetId(std::move(id)); }
    const std::string& Id() const override { return prop_->Id(); }
    void SetId(std::string id) override { prop_->SetId(std::move(id)); }
    CustomizableType Type() const override { return customizableType_; }
    void SetType(CustomizableType type) override { customizableType_ = type; }
    const std::shared_ptr<class Prop>& Prop() const { return prop_; }
    Node& Pivot() const { return Owner(); }
    void RegisterCustomizables(ICustomizablesRegistry& registry) override;

private:
    std::shared_ptr<class Prop> prop_ = std::make_shared<class Prop>();
    CustomizableType customizableType_ = CustomizableType::Primary;
};

// Something in the place that is hidden until the story switches it on.
class StaticPropVisualizer final : public Component,
                                   public ICustomizableVisualizer,
                                   public ICustomizableProvider,
                                   public IObjectId {
public:
    void Members(MemberList& m) override;

    const std::string& CustomizableId() const override { return id_; }
    void SetCustomizableId(std::string id) override { id_ = std::move(id); }
    const std::string& Id() const override { return id_; }
    void SetId(std::string id) override { id_ = std::move(id); }
    CustomizableType Type() const override { return customizableType_; }
    void SetType(CustomizableType type) override { customizableType_ = type; }
    Node* StaticMeshObject() const { return staticMeshObject_.Get(); }
    // The prop has the same name as the node.
    const std::shared_ptr<class StaticProp>& StaticProp();
    void RegisterCustomizables(ICustomizablesRegistry& registry) override;

private:
    Ref<Node> staticMeshObject_;
    std::string id_;
    std::shared_ptr<class StaticProp> staticProp_;
    CustomizableType customizableType_ = CustomizableType::Primary;
};

// The animations with which a piece of furniture appears, disappears and is built. It may have
// several of these components, and so may things that stand on it, below the PropVisualizer's node.
struct PropAnimator final : Component {
    void Members(MemberList& m) override {
        m("fadeIn", fadeIn);
        m("fadeOut", fadeOut);
        m("build", build);
    }
    Ref<SceneObjectAnimator> fadeIn, fadeOut, build;
};
