// One way in which a person's model can change: something is shown, moved, coloured. Looks are
// lists of the ids of such elements.
#pragma once
#include "engine/node/component.h"

class VisualCharacterElement : public Component {
public:
    virtual void Apply() = 0;
    virtual void Remove() = 0;

    std::string category;
    bool isDefault = false;  // belongs to what the category shows at first

    // What has no id or name yet gets one when it's asked: a new id, the node's name.
    const std::string& Id();
    void SetId(std::string id) { id_ = std::move(id); }
    void GenerateNewId();
    const std::string& Name();
    void SetName(std::string name) { name_ = std::move(name); }

    void Members(MemberList& m) override;

private:
    friend class CharacterVisualizer;
    std::string id_, name_;
};

// Takes over the settings of the same component of an older model.
struct ICustomMergeVisualCharacterElement {
    virtual ~ICustomMergeVisualCharacterElement() = default;
    virtual void CopyValuesFrom(Node& newCharacterRoot, Component& other) = 0;
};
