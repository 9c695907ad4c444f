// Records that change how people look: what they wear and carry, and the light on them.
#pragma once
#include "CharacterActionData.h"
#include "story/actions/ActionLogic.h"

// Forward declarations are enough here because the logics only keep references. A source file that
// calls a controller has to include its full header.
struct ICharacterAttachmentController;
struct ICharacterHighlightController;
struct ICharacterLightController;
struct ICharactersController;

// Shows the looks that the player has chosen.
struct RestoreCharacterCustomizationsActionData : CharacterActionDataOf<ActionData> {};
// Shows the default looks. The player's choices stay stored.
struct ShowDefaultCharacterCustomizationsActionData : CharacterActionDataOf<ActionData> {};

// The person's id comes from the base, so this record adds only the loadout.
struct ShowCharacterLoadoutActionData : CharacterActionDataOf<ActionData> {
    std::string LoadoutId;
    // This replaces the base's Members, which lists characterId, so the id is listed only if the
    // override calls the base version.
    void Members(MemberList& m) override;
};

// Makes the parts of the model that belong to this category pulse. If Enable is false, ends all
// highlights of the person.
struct CharacterCustomizationHighlightActionData : ActionData {
    // The id is a field of its own because this record derives straight from ActionData. It
    // therefore isn't an ICharacterAction, unlike the records built on CharacterActionDataOf.
    std::string CharacterId, Category;
    // With these defaults the record ends highlights. Starting one needs Enable set to true.
    bool Enable = false, ClearOthers = false;
    void Members(MemberList& m) override;
};

// Gives adding and removing one common type, so code can read the attachment's id without knowing
// which of the two records it has. It isn't an ActionData itself, so a record needs both bases.
struct IAttachmentAction {
    virtual ~IAttachmentAction() = default;
    std::string AttachmentId;
};
struct AddCharacterAttachmentActionData : CharacterActionDataOf<ActionData>, IAttachmentAction {
    void Members(MemberList& m) override;
};
struct RemoveCharacterAttachmentActionData : CharacterActionDataOf<ActionData>, IAttachmentAction {
    void Members(MemberList& m) override;
};

// Has no person's id: the theme isn't tied to one person.
struct SetCharacterLightingThemeActionData : ActionData {
    std::string ThemeId;  // empty: the default light
    void Members(MemberList& m) override;
};

// ---------------------------------------------------------------- logics
class RestoreCharacterCustomizationsLogic final
    : public ActionLogic<RestoreCharacterCustomizationsActionData> {
public:
    explicit RestoreCharacterCustomizationsLogic(const ICharactersController& controller)
        : controller_(controller) {}
    Routine Run(const RestoreCharacterCustomizationsActionData& data, ActionRun& run) override;

private:
    // Held by const reference, so this logic can call only const methods of the controller, which
    // must outlive it.
    const ICharactersController& controller_;
};

// Declares no Cleanup, so this class has no step of its own that takes the default looks back.
class ShowDefaultCharacterCustomizationsLogic final
    : public ActionLogic<ShowDefaultCharacterCustomizationsActionData> {
public:
    explicit ShowDefaultCharacterCustomizationsLogic(const ICharactersController& controller)
        : controller_(controller) {}
    Routine Run(const ShowDefaultCharacterCustomizationsActionData& data, ActionRun& run) override;

private:
    const ICharactersController& controller_;
};

class ShowCharacterLoadoutLogic final : public ActionLogic<ShowCharacterLoadoutActionData> {
public:
    explicit ShowCharacterLoadoutLogic(const ICharactersController& controller)
        : controller_(controller) {}
    Routine Run(const ShowCharacterLoadoutActionData& data, ActionRun& run) override;
    // Gets the same record as Run, so the person and the loadout can be read from it again. The
    // class itself keeps nothing between the two calls.
    void Cleanup(const ShowCharacterLoadoutActionData& data, ActionRun& run) override;

private:
    const ICharactersController& controller_;
};

// Cleanup hides all highlights, even those of other records.
class CharacterCustomizationHighlightActionLogic final
    : public ActionLogic<CharacterCustomizationHighlightActionData> {
public:
    explicit CharacterCustomizationHighlightActionLogic(ICharacterHighlightController& controller)
        : controller_(controller) {}
    Routine Run(const CharacterCustomizationHighlightActionData& data, ActionRun& run) override;
    void Cleanup(const CharacterCustomizationHighlightActionData& data, ActionRun& run) override;

private:
    ICharacterHighlightController& controller_;
};

class AddCharacterAttachmentActionLogic final
    : public ActionLogic<AddCharacterAttachmentActionData> {
public:
    explicit AddCharacterAttachmentActionLogic(ICharacterAttachmentController& controller)
        : controller_(controller) {}
    Routine Run(const AddCharacterAttachmentActionData& data, ActionRun& run) override;
    void Cleanup(const AddCharacterAttachmentActionData& data, ActionRun& run) override;

private:
    ICharacterAttachmentController& controller_;
};

// Unlike its counterpart for adding, this class declares no Cleanup, so it doesn't put the
// attachment back by itself.
class RemoveCharacterAttachmentActionLogic final
    : public ActionLogic<RemoveCharacterAttachmentActionData> {
public:
    explicit RemoveCharacterAttachmentActionLogic(ICharacterAttachmentController& controller)
        : controller_(controller) {}
    Routine Run(const RemoveCharacterAttachmentActionData& data, ActionRun& run) override;

private:
    ICharacterAttachmentController& controller_;
};

class SetCharacterLightingThemeActionLogic final
    : public ActionLogic<SetCharacterLightingThemeActionData> {
public:
    explicit SetCharacterLightingThemeActionLogic(ICharacterLightController& controller)
        : controller_(controller) {}
    Routine Run(const SetCharacterLightingThemeActionData& data, ActionRun& run) override;
    // The record holds only the new theme, not the one that was set before it.
    void Cleanup(const SetCharacterLightingThemeActionData& data, ActionRun& run) override;

private:
    ICharacterLightController& controller_;
};
