// Something that a person carries or wears and that is no part of her model, such as a bag. Its
// nodes follow those of her bones whose names end as theirs do: "Hand_R".
#pragma once
#include "CharacterCustomizationConfiguration.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

class CharacterAttachment : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

    const std::string& Tag() const { return tag_; }

    Node* Parent() const { return parent_.Get(); }
    // Whom it belongs to from now on. Without anybody it stands beside the scenes.
    void SetParent(Node* parent);
    void OnRemove();  // right before it is destroyed
    void UpdateGender(CharacterGender gender);

protected:
    virtual void FollowBones();

private:
    struct Link {
        Ref<Node> local, bone;
    };
    using NamedTransforms = std::vector<std::pair<std::string_view, Node*>>;

    void BuildLinks(Node* wantedParent);
    static void FillNamedTransforms(Node& top, Search search, NamedTransforms& namedTransforms);
    static void FillMatchingTransforms(std::string_view sourceName, Node& sourceTransform,
                                       const NamedTransforms& namedTargetTransforms,
                                       std::vector<Link>& matchingTransforms);

    std::string tag_;  // what she wears with it, see CharacterCustomizationConfiguration
    Ref<Node> parent_;
    std::vector<Link> links_;
    Connection carrying_;
    bool hasTurn_ = false;  // among the steps of her frame's end
};

// On parts of such a thing that suit only one kind of body.
class CharacterAttachmentGenderVisibility : public Component {
public:
    CharacterGender gender = CharacterGender::Female;

    void Members(MemberList& m) override { m("gender", gender); }
    void Apply(CharacterGender characterGender) { Owner().SetActive(gender == characterGender); }
};
