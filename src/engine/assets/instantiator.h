// Creates a copy of a template below its node, with property values of its own:
//
//   Frame: { Instantiator: { prefab: "ui/DialogFrame", values: { Title: "Presents" },
//                            references: { CloseReceiver: "." } } }
#pragma once
#include "engine/node/template_path.h"
#include "properties.h"

#include <map>

class InstantiatorTraits;

class InstantiatorBase : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnDestroyed() override { DestroyInstance(); }

    // Replaces the old copy with a new one. Does nothing below EmbeddedPrefabs.
    virtual void CreateInstance();
    virtual void DestroyInstance();

    Node* GetInstance() const { return instance_.Get(); }
    template <class T> T* GetInstance() const { return instance_ ? instance_->Find<T>() : nullptr; }
    InstantiatorTraits* InstanceTraits() const { return GetInstance<InstantiatorTraits>(); }
    Node* GetReference(std::string_view name) const;

    // Sets the properties of the existing copy. Those without a value get their defaults.
    void ApplyParameters(const Json& values);

    const Json& Values() const { return values_; }
    virtual const TemplatePath& GetPrefab() const = 0;

    // Sets the function that translates the properties marked as SourceText.
    static void SetLocalization(PropertyList::Localize localize) { localize_ = localize; }

private:
    Ref<Node> instance_;
    Json values_;
    std::map<std::string, Ref<Node>> references_;

    static inline PropertyList::Localize localize_ = [](std::string_view text) {
        return std::string(text);
    };
};

class Instantiator : public InstantiatorBase {
public:
    void Members(MemberList& m) override;
    const TemplatePath& GetPrefab() const override { return Prefab; }

    TemplatePath Prefab;
};

// On the root node of a template: refers to the instantiator that made the copy.
class InstantiatorTraits : public Component {
public:
    Ref<InstantiatorBase> Instantiator;
};

// Holds templates inside another template. Its node is always inactive.
class EmbeddedPrefabs : public Component {
public:
    void OnCreated() override { Owner().SetActive(false); }
    void OnEnabled() override { Owner().SetActive(false); }
};
