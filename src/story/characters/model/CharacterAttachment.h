// Something that a person carries or wears, but that isn't part of the model, such as a bag. Its
// nodes follow the bones whose names end with theirs, such as "Hand_R".
#pragma once
#include "CharacterCustomizationConfiguration.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

class Model;

class CharacterAttachment : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

    const std::string& Tag() const { return tag_; }

    Node* Parent() const { return parent_.Get(); }
    // Gives this to a person. If parent is null, the node moves to the persistent scene.
    void SetParent(Node* parent);
    void OnRemove();  // call this right before it is destroyed
    // If the other attachment looks the same and is nearby, this one glides here from its place, as
    // if it had been handed over. Also works if the other one was destroyed in this frame.
    void TakeFrom(const CharacterAttachment& other);
    void UpdateGender(CharacterGender gender);

protected:
    virtual void FollowBones();

private:
    struct Link {
        Ref<Node> local, bone;
    };
    using NamedTransforms = std::vector<std::pair<std::string_view, Node*>>;

    void Follow();
    void BuildLinks(Node* wantedParent);
    static void FillNamedTransforms(Node& top, Search search, NamedTransforms& namedTransforms);
    static void FillMatchingTransforms(std::string_view sourceName, Node& sourceTransform,
                                       const NamedTransforms& namedTargetTransforms,
                                       std::vector<Link>& matchingTransforms);

    std::string tag_;  // selects the attachmentOverrides that the person wears with it
    Ref<Node> parent_;
    std::vector<Link> links_;
    Ref<Model> thing_;  // its first model, which glides from hand to hand
    // Where the other person held it, and for how many seconds it still glides.
    Vector3 oldPosition_;
    Quaternion oldRotation_;
    float glideTime_ = 0;
    Connection carrying_;
    bool isMovedByPerson_ = false;  // the person's EndOfFrameSteps move it
};

// For parts of an attachment that only suit one kind of body.
class CharacterAttachmentGenderVisibility : public Component {
public:
    CharacterGender gender = CharacterGender::Female;

    void Members(MemberList& m) override { m("gender", gender); }
    void Apply(CharacterGender characterGender) { Owner().SetActive(gender == characterGender); }
};
