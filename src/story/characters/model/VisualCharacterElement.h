// One change to a person's model: something is shown, moved or coloured. A look is a list of ids of
// such elements.
#pragma once
#include "engine/node/component.h"

class VisualCharacterElement : public Component {
public:
    virtual void Apply() = 0;
    virtual void Remove() = 0;

    std::string category;
    bool isDefault = false;  // part of the category's default look

    const std::string& Id();  // generates an id if there is none yet
    void SetId(std::string id) { id_ = std::move(id); }
    void GenerateNewId();
    const std::string& Name();  // takes the node's name if there is none yet
    void SetName(std::string name) { name_ = std::move(name); }

    void Members(MemberList& m) override;

private:
    friend class CharacterVisualizer;
    std::string id_, name_;
};

// Copies settings from the same component of an older model.
struct ICustomMergeVisualCharacterElement {
    virtual ~ICustomMergeVisualCharacterElement() = default;
    virtual void CopyValuesFrom(Node& newCharacterRoot, Component& other) = 0;
};
