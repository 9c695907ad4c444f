#include "CustomizationCommands.h"

#include "CharacterCustomizationConfiguration.h"
#include "LumoraCharactersSetup.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"

#include <algorithm>

CustomizationCommands::CustomizationCommands(Commands& commands, ICustomizationModel& model,
                                             ICustomizablesRegistry& customizables,
                                             ICharacterLoader& characters)
    : commands_(commands), model_(model), customizables_(customizables), characters_(characters) {
    const auto known = [this] {
        std::vector<std::string> ids;
        for (const SharedCustomizable& one : customizables_.IterateAllCustomizables())
            ids.push_back(one->Id());
        return ids;
    };
    commands.Add("Customization.Set",
                 "Changes how something looks (\"WrennaHair\"). Without a variation, resets it",
                 {{"customizable", known}, {"variation"}},
                 [this](std::string id, std::optional<std::string> variation) {
                     return Set(std::move(id), std::move(variation));
                 });
    commands.Add("Customization.Print",
                 "Prints what can be changed right now: the current look, then all choices",
                 [this] { Print(); });
}

// People who aren't in the place are looked up in their archives.
Routine CustomizationCommands::Set(std::string id, OptionalId variation) {
    SharedCustomizable customizable = customizables_.TryGetCustomizableFromId(id);
    const auto absent = std::make_shared<CharacterCustomizable>();
    for (const std::string& category : LumoraCharactersSetup::Get().customizationCategories) {
        if (customizable || !id.ends_with(category) || id == category) continue;
        const std::string person = id.substr(0, id.size() - category.size());
        EnumeratorResult<CharacterTemplate> found;
        co_yield characters_.LoadCharacterTemplate(person, found);
        const auto* const sheet =
            found.value ? found.value->Find<CharacterCustomizationConfiguration>() : nullptr;
        if (sheet && absent->PopulateFromData(person, *sheet, category)) customizable = absent;
    }
    if (!variation && (customizable || model_.TryGetVariation(id)))
        ResetCustomizable(id, customizable);
    else if (!customizable)
        commands_.Fail(Format("There is no \"{0}\" to change", id));
    else if (!customizable->GetVariation(*variation))
        commands_.Fail(Format("\"{0}\" has no variation \"{1}\"", id, *variation));
    else
        model_.SetVariation(id, variation);
}

// Sets the default look first, so that everything that shows the old one is updated.
void CustomizationCommands::ResetCustomizable(const std::string& id,
                                              const SharedCustomizable& customizable) {
    const SharedVariation usual = customizable ? customizable->DefaultVariation() : nullptr;
    model_.SetVariation(id, usual ? usual->Id() : "");
    model_.RemoveCustomizable(id);
}

void CustomizationCommands::Print() const {
    auto all = customizables_.IterateAllCustomizables();
    std::ranges::sort(all, {}, &ICustomizable::Id);
    for (const SharedCustomizable& one : all) {
        const OptionalId stored = model_.TryGetVariation(one->Id()).value_or(std::nullopt);
        std::string line = one->Id() + " " + (stored.value_or("").empty() ? "-" : *stored);
        for (const SharedVariation& variation : one->Variations())
            if (variation->IsUserSelectable()) line += " " + variation->Id();
        PrintLine(line);
    }
}
