// A choice that changes nothing visible: an answer that later scenes can refer to. Each episode
// lists its own. Choices live as long as the program, as episodes do.
#pragma once
#include "ICustomizable.h"

struct ICustomizablesRegistry;

// An answer to a choice. Only the fields listed in Members are recorded, so the inherited
// templateReference keeps its initial value.
struct StoryChoiceVariation final : ICustomizableVariation {
    std::string id, label;

    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Label() const override { return label; }
    bool IsUserSelectable() const override { return true; }
    void Members(MemberList& m);
};

struct StoryChoice final : ICustomizable {
    static constexpr const char* STORY_CHOICE_GROUP_NAME = "Choices";

    std::string id, name;
    // Variations() hands out pointers to these elements. Adding or removing one can leave such a
    // pointer dangling.
    std::vector<StoryChoiceVariation> variations;

    const std::string& Id() const override { return id; }
    void SetId(std::string newId) override { id = std::move(newId); }
    std::string Name() const override { return name; }
    std::string Group() const override { return STORY_CHOICE_GROUP_NAME; }
    // There is no fallback: until an answer is stored, callers get null and must handle it.
    SharedVariation DefaultVariation() const override { return nullptr; }
    std::vector<SharedVariation> Variations() const override;
    // Joins the ids without a separator and doesn't check that the variation exists: "Picnic" and
    // "yes" give "Picnicyes".
    std::string GetIconId(const std::string& variationId) const override {
        return id + variationId;
    }
    bool RequiresUserChoice() const override { return false; }
    void Members(MemberList& m);
};

// Registering passes on pointers to the elements of choices, so leave the vector alone until they
// have been deregistered.
struct StoryChoiceDatabase {
    std::vector<StoryChoice> choices;

    void RegisterCustomizables(ICustomizablesRegistry& registry) const;
    void DeRegisterCustomizables(ICustomizablesRegistry& registry) const;
    void Members(MemberList& m) { m("choices", choices); }
};
