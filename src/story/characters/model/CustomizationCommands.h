#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

class Commands;
struct ICharacterLoader;
struct ICustomizablesRegistry;
struct ICustomizationModel;

// Console commands that change how people and things look. The people needn't be in the place.
class CustomizationCommands {
public:
    CustomizationCommands(Commands& commands, ICustomizationModel& model,
                          ICustomizablesRegistry& customizables, ICharacterLoader& characters);

private:
    Routine Set(std::string id, OptionalId variation);
    void ResetCustomizable(const std::string& id, const SharedCustomizable& customizable);
    void Print() const;

    Commands& commands_;
    ICustomizationModel& model_;
    ICustomizablesRegistry& customizables_;
    ICharacterLoader& characters_;
};
