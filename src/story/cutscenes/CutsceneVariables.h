// Texts and colours that scenes set and screens show. They keep their values until the program
// ends, so screens that open later also show them.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "foundation/values/colour.h"
#include "story/actions/ActionLogic.h"

#include <map>

class Graphic;
class Text;

enum class CutSceneVariableType { String, Float, Int, Color };

struct ICutsceneVariable {
    virtual ~ICutsceneVariable() = default;
    virtual const std::string& Id() const = 0;
    virtual const std::string& RawValue() const = 0;
    virtual void SetRawValue(std::string value) = 0;
    virtual CutSceneVariableType VariableType() const = 0;
};

// Shows a variable, or only stores it. Until a scene sets the variable, its value is that of the
// first component with its id.
class CutsceneVariable : public ComponentLifecycleBroadcaster, public ICutsceneVariable {
public:
    Event<CutsceneVariable&> ValueChanged;

    void Members(MemberList& m) override;

    const std::string& Id() const override { return id_; }
    const std::string& RawValue() const override { return value_; }
    void SetRawValue(std::string value) override;
    CutSceneVariableType VariableType() const override { return CutSceneVariableType::String; }

    // The getters return 0 or white if the value can't be read. These setters don't raise
    // ValueChanged, unlike SetRawValue.
    float FloatValue() const;
    int IntValue() const;
    Colour ColorValue() const;
    void SetStringValue(std::string value) { value_ = std::move(value); }
    void SetFloatValue(float value);
    void SetIntValue(int value);
    void SetColorValue(Colour value);

private:
    std::string id_, value_;
};

class StringCutsceneVariable : public CutsceneVariable {};

class CutSceneVariableTextUpdater : public CutsceneVariable {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;

private:
    Ref<Text> textField_;
    Connection changed_;
};

class CutSceneVariableImageColorUpdater : public CutsceneVariable {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    CutSceneVariableType VariableType() const override { return CutSceneVariableType::Color; }

private:
    Ref<Graphic> image_;
    Connection changed_;
};

struct ICutsceneVariableController {
    virtual ~ICutsceneVariableController() = default;
    virtual const std::string* GetVariable(const std::string& id) const = 0;  // may be null
    virtual void SetVariable(const std::string& id, const std::string& data) = 0;
};

class CutsceneVariableController : public ICutsceneVariableController,
                                   ComponentLifecycleHandler<CutsceneVariable> {
public:
    CutsceneVariableController() : ComponentLifecycleHandler(InitializationTiming::Creation) {}
    const std::string* GetVariable(const std::string& id) const override;
    void SetVariable(const std::string& id, const std::string& data) override;

private:
    void InitializeComponent(CutsceneVariable& component) override;
    void TeardownComponent(CutsceneVariable& component) override;

    std::map<std::string, std::string> values_;
    std::map<std::string, std::vector<Ref<CutsceneVariable>>> componentHandles_;
};

// ---------------------------------------------------------------- in scenes
struct SetCutsceneVariableActionData : ActionData {
    std::string VariableId, Value;
    void Members(MemberList& m) override;
};

class SetCutsceneVariableLogic final : public ActionLogic<SetCutsceneVariableActionData> {
public:
    explicit SetCutsceneVariableLogic(ICutsceneVariableController& controller)
        : controller_(controller) {}
    Routine Run(const SetCutsceneVariableActionData& data, ActionRun&) override {
        controller_.SetVariable(data.VariableId, data.Value);
        co_return;
    }

private:
    ICutsceneVariableController& controller_;
};
