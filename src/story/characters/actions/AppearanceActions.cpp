#include "AppearanceActions.h"

#include "story/characters/light/ICharacterHighlightController.h"
#include "story/characters/light/ICharacterLightController.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/ICharacterAttachmentController.h"
#include "story/characters/model/ICharactersController.h"

// ---------------------------------------------------------------- what they wear
void ShowCharacterLoadoutActionData::Members(MemberList& m) {
    CharacterActionDataOf::Members(m);
    m("loadoutId", LoadoutId);
}

static std::shared_ptr<Character> ReloadCharacter(const ICharactersController& characters,
                                                  const std::string& id) {
    std::shared_ptr<Character> character = characters.GetCharacter(id);
    if (character) character->ReloadCustomizations();
    return character;
}

Routine RestoreCharacterCustomizationsLogic::Run(
    const RestoreCharacterCustomizationsActionData& data, ActionRun&) {
    ReloadCharacter(controller_, data.characterId);
    co_return;
}

Routine ShowDefaultCharacterCustomizationsLogic::Run(
    const ShowDefaultCharacterCustomizationsActionData& data, ActionRun&) {
    const auto character = ReloadCharacter(controller_, data.characterId);
    const auto* const sheet = character ? character->CustomizationConfiguration() : nullptr;
    if (!sheet) co_return;
    CharacterLoadout usual;
    for (const CharacterCustomization& look : sheet->customizations)
        if (look.isDefault && character->GetCurrentVariant(look.category) != look.id)
            usual.SetCustomization(look.category, look.id);
    character->SetTemporaryLoadout(usual);
}

Routine ShowCharacterLoadoutLogic::Run(const ShowCharacterLoadoutActionData& data, ActionRun&) {
    const auto character = ReloadCharacter(controller_, data.characterId);
    const auto* const sheet = character ? character->CustomizationConfiguration() : nullptr;
    if (const auto* const loadout = sheet ? sheet->TryGetLoadout(data.LoadoutId) : nullptr)
        character->SetTemporaryLoadout(*loadout);
    co_return;
}

void ShowCharacterLoadoutLogic::Cleanup(const ShowCharacterLoadoutActionData& data, ActionRun&) {
    ReloadCharacter(controller_, data.characterId);
}

// ---------------------------------------------------------------- what they carry
void AddCharacterAttachmentActionData::Members(MemberList& m) {
    CharacterActionDataOf::Members(m);
    m("attachment", AttachmentId);
}

void RemoveCharacterAttachmentActionData::Members(MemberList& m) {
    CharacterActionDataOf::Members(m);
    m("attachment", AttachmentId);
}

Routine AddCharacterAttachmentActionLogic::Run(const AddCharacterAttachmentActionData& data,
                                               ActionRun&) {
    co_yield controller_.AddAttachment(data.characterId, data.AttachmentId);
}

void AddCharacterAttachmentActionLogic::Cleanup(const AddCharacterAttachmentActionData& data,
                                                ActionRun&) {
    controller_.RemoveAttachment(data.characterId, data.AttachmentId);
}

Routine RemoveCharacterAttachmentActionLogic::Run(const RemoveCharacterAttachmentActionData& data,
                                                  ActionRun&) {
    controller_.RemoveAttachment(data.characterId, data.AttachmentId);
    co_return;
}

// ---------------------------------------------------------------- how they are lit
void CharacterCustomizationHighlightActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("characterId", CharacterId);
    m("enable", Enable);
    m("clearOthers", ClearOthers);
    m("cat", Category);
}

void SetCharacterLightingThemeActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("theme", ThemeId);
}

Routine CharacterCustomizationHighlightActionLogic::Run(
    const CharacterCustomizationHighlightActionData& data, ActionRun&) {
    if (data.Enable)
        controller_.ShowHighlight(data.CharacterId, data.Category, data.ClearOthers);
    else
        controller_.HideHighlights(data.CharacterId);
    co_return;
}

void CharacterCustomizationHighlightActionLogic::Cleanup(
    const CharacterCustomizationHighlightActionData&, ActionRun&) {
    controller_.HideAllHighlights();
}

Routine SetCharacterLightingThemeActionLogic::Run(const SetCharacterLightingThemeActionData& data,
                                                  ActionRun&) {
    controller_.SetTheme(data.ThemeId);
    co_return;
}

void SetCharacterLightingThemeActionLogic::Cleanup(const SetCharacterLightingThemeActionData&,
                                                   ActionRun&) {
    controller_.SetTheme("");
}
