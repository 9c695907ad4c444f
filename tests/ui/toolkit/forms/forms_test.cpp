#include "ui/toolkit/forms/InputFieldsForm.h"
#include "ui/toolkit/forms/UIInputField.h"
#include "ui/views/WrittenScreen.h"

void RegisterToolkitForms();
void RegisterToolkitLabelClasses();

TEST_F(WrittenScreen, FormsCutCheckAndCleanWhatWasTyped) {
    RegisterOnce({RegisterToolkitLabelClasses, RegisterToolkitForms});
    Node& node = Show(
        R"({ world: true, KeyboardHandler: {}, InputFieldsForm: { fields: ["Name", "Email"] }, children: {
        Name: { UILabel: { text: "Your name" }, UIInputField: { id: "Name", characterLimit: 5 },
                InputEmojiSanitizer: {}, InputDefaultOrEmptyValidator: {} },
        Email: { UILabel: { text: "Your address" }, UIInputField: { id: "Email" }, InputEmailValidator: {} } } })");
    InputFieldsForm& form = *node.Find<InputFieldsForm>();
    EXPECT_FALSE(form.IsInputValid());
    EXPECT_EQ(form.GetErrorMessage(),
              "Your name cannot be empty\n'Your address' Is not a valid email address\n");
    const struct {
        const char *name, *email, *kept;
        bool isValid;
    } cases[] = {{"abcdefgh", " a@b.c ", "abcde", true},
                 {"ab 🧵", "a@b.c", "ab", true},
                 {" ab ", "a@b.c", "ab", true},
                 {"🧵", "a@b.c", "", false},
                 {"abc", "a@b", "abc", false}};
    for (const auto& c : cases) {
        form.SetFieldValues({{"Name", c.name}, {"Email", c.email}, {"Other", "x"}});
        EXPECT_EQ(form.IsInputValid(), c.isValid) << c.name;
        EXPECT_EQ(form.GetValues().at("Name"), c.kept);
        EXPECT_EQ(form.GetValues().at("Email"), c.email) << "with its spaces";
    }
    EXPECT_TRUE(form.IsInputValid("Name"));
    EXPECT_FALSE(form.IsInputValid("missing"));

    UIInputField& email = *node.FindNode("Email")->Find<UIInputField>();
    email.SetText("Your address");
    email.Select();
    EXPECT_EQ(email.Text(), "");
    email.Deselect();
    EXPECT_EQ(email.Text(), "Your address");
}

TEST_F(WrittenScreen, FormsWorkWithoutLabelAndKeyboard) {
    RegisterOnce({RegisterToolkitLabelClasses, RegisterToolkitForms});
    Node& node = Show(
        R"({ world: true, InputFieldsForm: { fields: ["."] }, UIInputField: { id: "Name" } })");
    Frames(2);
    auto& form = *node.Find<InputFieldsForm>();
    form.SetFieldValues({{"Name", "Ann"}});
    EXPECT_EQ(form.GetValues().at("Name"), "Ann");
}
