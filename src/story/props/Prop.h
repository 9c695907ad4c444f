// A piece of furniture that the player can choose, with all its variations. It's described in the
// template of its place.
#pragma once
#include "engine/node/component.h"
#include "story/customization/core/ICustomizable.h"

class Node;

// Lives by value in its Prop's list, without a reference count of its own.
class PropVariation final : public ICustomizableVariation {
public:
    void Members(MemberList& m);

    const std::string& Id() const override { return id_; }
    void SetId(std::string id) override { id_ = std::move(id); }
    std::string Label() const override { return {}; }
    bool IsUserSelectable() const override { return isUserSelectable_; }

    // Shows or hides the things that this variation covers or replaces.
    void SetStaticObjectsActive(bool active) const;

private:
    std::string id_;
    bool isUserSelectable_ = true;
    // SetStaticObjectsActive(false) hides these, and true brings them back. Refs to nodes that are
    // gone are skipped.
    std::vector<Ref<Node>> staticObjectsToDisable_;
};

// Must be owned by a shared_ptr, because Variations calls shared_from_this, which throws
// std::bad_weak_ptr otherwise. The pointers it returns lead into variations_, so that list mustn't
// grow or shrink while others hold them.
class Prop final : public ICustomizable, public std::enable_shared_from_this<Prop> {
public:
    static constexpr const char* PROP_GROUP_NAME = "Props";
    void Members(MemberList& m);

    const std::string& Id() const override { return id_; }
    void SetId(std::string id) override { id_ = std::move(id); }
    std::string Name() const override { return name_; }
    std::string Group() const override { return PROP_GROUP_NAME; }
    const std::string& DefaultVariationId() const { return defaultVariationId_; }
    const std::vector<PropVariation>& VariationList() const { return variations_; }
    SharedVariation DefaultVariation() const override { return GetVariation(defaultVariationId_); }
    // Each variation keeps the prop alive.
    std::vector<SharedVariation> Variations() const override;
    std::string GetIconId(const std::string& variationId) const override {
        // The ids are joined without a separator, such as "Chair" and "Red" to "ChairRed", so a
        // change of either id changes the icon's id, too.
        return id_ + variationId;
    }
    bool RequiresUserChoice() const override { return false; }

private:
    std::string id_, name_, defaultVariationId_;
    std::vector<PropVariation> variations_;
};

// Something that is either there or not. Its only variation is "On".
class StaticProp final : public ICustomizable {
public:
    struct Variation final : ICustomizableVariation {
        std::string id = "On", label;
        // Unlike a PropVariation, it can't be selected unless somebody changes this.
        bool isUserSelectable = false;

        // name is a member of the base, so it can't get its value in the declarations above.
        Variation() { name = "On"; }
        const std::string& Id() const override { return id; }
        void SetId(std::string newId) override { id = std::move(newId); }
        std::string Label() const override { return label; }
        bool IsUserSelectable() const override { return isUserSelectable; }
    };

    StaticProp(std::string id, std::string name) : id_(std::move(id)), name_(std::move(name)) {}

    const std::string& Id() const override { return id_; }
    void SetId(std::string id) override { id_ = std::move(id); }
    std::string Name() const override { return name_; }
    std::string Group() const override { return "Static Props"; }
    SharedVariation OnVariation() const { return onVariation_; }
    // Null means that the thing isn't there by default, so callers must expect it.
    SharedVariation DefaultVariation() const override { return nullptr; }
    std::vector<SharedVariation> Variations() const override { return {onVariation_}; }
    std::string GetIconId(const std::string& variationId) const override {
        return id_ + variationId;
    }
    bool RequiresUserChoice() const override { return false; }

private:
    std::string id_, name_;
    // Made once, so each call returns the same object. A caller's copy keeps only the variation
    // alive, not the StaticProp.
    const std::shared_ptr<Variation> onVariation_ = std::make_shared<Variation>();
};
