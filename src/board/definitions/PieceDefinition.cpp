#include "PieceDefinition.h"

#include "ContentParts.h"

PieceDefinition::PieceDefinition(std::string id, Components components)
    : id(std::move(id)), components_(std::move(components)) {
    for (const auto& held : components_) {
        PieceComponent& component = *held;
        const int number = ClassNumber(typeid(component));
        if (!found_[number]) CacheComponent(number, dynamic_cast<void*>(&component));
    }
}

void PieceDefinition::Members(MemberList& m) {
    m("layer", boardLayer);
    m("hits", hitFlags);
    m("multipleHitsPerScope", multipleHitsPerScope);
    m("name", readableName);
}

std::unique_ptr<RuntimeState> PieceDefinition::MakeInitialState(const StateClass& wanted) const {
    std::unique_ptr<RuntimeState> state;
    for (const auto& component : components_) {
        if (component->RuntimeDataType() != &wanted) continue;
        if (!state) state = wanted.make();
        component->InitializeState(*state);
    }
    return state;
}

void PieceDefinition::CacheComponent(int number, void* component) const {
    if (!component) return missing_.Set(number);
    found_.Set(number);
    if (int(componentsByClass_.size()) <= number)
        componentsByClass_.resize(std::size_t(number) + 1);
    componentsByClass_[std::size_t(number)] = component;
}

// ---------------------------------------------------------------- all definitions
std::expected<PieceDefinitions, std::string> PieceDefinitions::Read(std::string_view text) {
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) return std::unexpected(document.error());
    PieceDefinitions all;
    std::vector<std::string> problems;
    document->Top().Each([&](const std::string& id, JsonText::Entry entry) {
        auto definition = std::make_unique<PieceDefinition>(
            id, ReadContentParts<PieceComponent>(entry, problems));
        ReadContentValues(entry, memberType<PieceDefinition>, definition.get(), problems);
        all.definitions_.push_back(std::move(definition));
    });
    for (const auto& definition : all.definitions_)
        for (const auto& component : definition->IterateComponents())
            if (const auto missing = component->FindMissingRequirement(*definition, all);
                !missing.empty())
                problems.push_back("piece \"" + definition->id + "\" lacks " + missing);
    if (!problems.empty()) return std::unexpected(problems.front());
    return all;
}

const PieceDefinition* PieceDefinitions::Get(std::string_view id) const {
    for (const auto& definition : definitions_)
        if (definition->id == id) return definition.get();
    return nullptr;
}
