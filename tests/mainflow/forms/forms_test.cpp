/*
 * Builds a form with two text fields from a textual view description, drives it with touches,
 * typed text and keys, and compares the logged events and the cleaned values. Open has to come
 * first, since it shows the form and connects its events to the log. After that, the input helpers
 * send their input, let three frames pass and return what was logged since the log was last read.
 */
#include "engine/text/typesetter.h"
#include "mainflow/forms/GenericInputFieldsForm.h"
#include "ui/views/canvas/canvas_views.h"

void RegisterForms();

namespace {
struct FormsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        // The exchange returns the old flag, so the classes are registered the first time only,
        // even if the suite is set up again in the same process.
        if (!std::exchange(registered, true)) RegisterForms();
    }

    // The text in beside is pasted in as further components of the field's node, so it must end
    // with a comma. Name is placed at y 0 and any other field at y 200, which are the offsets that
    // the tests pass to Touch.
    static std::string Field(const std::string& name, const std::string& beside) {
        return name + ": { place: { height: 100, y: " + (name == "Name" ? "0" : "200") +
               R"( }, Image: {}, InputField: { text: ")" + name + R"(/Typed", hint: ")" + name +
               R"(/Hint", limit: 10 },
                   GenericInputField: { id: ")" +
               name + "\" }, " + beside +
               R"( children: { Typed: { Text: {} }, Hint: { Text: { text: "Your )" + name +
               "\" } } } },";
    }

    GenericInputFieldsForm& Open() {
        const std::string checked = "GenericInputDefaultOrEmptyValidator: {}, ";
        Node& view = Show(R"(GenericInputFieldsForm: { fields: ["Name", "Mail"] }, children: {)" +
                          Field("Name", checked + "GenericInputEmojiSanitizer: {},") +
                          Field("Mail", checked + "GenericInputEmailValidator: {},") + "}")
                         .Owner();
        for (int i = 0; i < 3; ++i) Frame();
        auto& form = *view.Find<GenericInputFieldsForm>();
        const auto tell = [this](Event<const std::string&>& event, const char* what) {
            // The connections are stored in the fixture so that they outlast this call.
            heard.push_back(
                event.Connect([what](const std::string& text) { AddToLog(what + (" " + text)); }));
        };
        tell(form.InputChanged, "changed");
        tell(form.Submit, "submit");
        tell(form.Cancelled, "cancelled");
        return form;
    }

    std::string Type(const std::string& text) {
        input.Type(text);
        return After();
    }
    std::string Key(::Key key) {
        input.PressKey(key);
        input.PressKey(key, false);
        return After();
    }
    // The offset counts from y 960: 0 hits Name and 200 hits Mail. The fields are 100 high, so 600
    // hits neither.
    std::string Touch(float y) {
        Press({540, 960 + y});
        return After();
    }
    std::string After() {
        for (int i = 0; i < 3; ++i) Frame();
        return TakeLog();
    }

    Typesetter typesetter{CONTENT_FOLDER "/fonts"};
    std::vector<Connection> heard;
};
}  // namespace

TEST_F(FormsTest, TellWhatIsTypedAndOnceHowItEnded) {
    GenericInputFieldsForm& form = Open();
    constexpr float name = 0, mail = 200, nowhere = 600;
    EXPECT_EQ(Touch(name), "");
    EXPECT_EQ(Type("Zoë"), "changed Zoë");
    EXPECT_EQ(Touch(name), "") << "the field is still selected";
    EXPECT_EQ(Key(::Key::Return), "submit Zoë");

    EXPECT_EQ(Touch(name) + Type("!"), "changed Zoë!");
    EXPECT_EQ(Key(::Key::Escape), "cancelled Zoë!");
    EXPECT_EQ(form.GetValues()["Name"], "Zoë!") << "what was typed stays";
    EXPECT_EQ(Touch(name) + Touch(nowhere), "cancelled Zoë!");
    EXPECT_EQ(Type("x"), "");

    // One touch does two things here: it ends the editing of Name, which is reported with its
    // text, and selects Mail, so the next letters go there.
    EXPECT_EQ(Touch(name) + Touch(mail), "cancelled Zoë!");
    EXPECT_EQ(Type("a@b"), "changed a@b") << "the touch has selected the field";
    EXPECT_EQ(form.GetValues(),
              (GenericInputFieldsForm::Values{{"Mail", "a@b"}, {"Name", "Zoë!"}}));
}

TEST_F(FormsTest, TextIsNotCleanedWhileTyping) {
    GenericInputFieldsForm& form = Open();
    // Validating on each change must leave the text being typed alone. If the space at the end of
    // "My " were trimmed at once, the result would be "Myteam"; cleaned after Return, "My 🧵team "
    // becomes "My team".
    const Connection checks = form.InputChanged.Connect([&](const std::string&) {
        EXPECT_TRUE(form.IsInputValid("Name")) << "some views check after each letter";
    });
    Touch(0);
    for (const char* const letters : {"My ", "🧵", "team "}) Type(letters);
    Key(::Key::Return);
    EXPECT_TRUE(form.IsInputValid("Name"));
    EXPECT_EQ(form.GetValues()["Name"], "My team");
}

TEST_F(FormsTest, CleanEverythingAndStopAtTheFirstComplaint) {
    GenericInputFieldsForm& form = Open();
    EXPECT_FALSE(form.IsInputValid());
    // Mail has two validators and both complain about the empty text, so together with Name there
    // are three messages, each closed by a line break.
    EXPECT_EQ(form.GetErrorMessage(),
              "Your Name cannot be empty\nYour Mail cannot be empty\n'' Is not a valid email "
              "address\n");
    EXPECT_EQ(form.GetValues()["Name"], "") << "the placeholder isn't a value";

    // Cleaning comes before judging: a lone emoji is reduced to nothing and then fails as empty.
    // The last name has eleven letters and the limit is 10, so the "!" goes; the limit counts
    // letters, as these ten take 20 bytes in UTF-8. For the mail, ".@" passes and "a@b" fails for
    // want of a dot.
    const struct {
        const char *name, *mail;
        bool valid, validName;
        const char* keptName;
    } cases[] = {
        {"Zoë", ".@", true, true, "Zoë"},
        {" Zoë ", "a@b.c", true, true, "Zoë"},
        {"　🧵Zoë❤ ", "a@b.c", true, true, "Zoë❤"},
        {"🧵", "a@b.c", false, false, ""},
        {"   ", "a@b.c", false, false, ""},
        {"Zoë", "a@b", false, true, "Zoë"},
        {"ÄÖÜäöüßéèê!", "a@b.c", true, true, "ÄÖÜäöüßéèê"},  // cut between letters
    };
    for (const auto& [name, mail, valid, validName, keptName] : cases) {
        // The form has no field called Else. Setting a value for it is tolerated, but asking
        // whether it is valid gives false.
        form.SetFieldValues({{"Name", name}, {"Mail", mail}, {"Else", "?"}});
        EXPECT_EQ(form.IsInputValid("Name"), validName) << name;
        EXPECT_EQ(form.IsInputValid(), valid) << name << mail;
        EXPECT_EQ(form.GetValues()["Name"], keptName);
    }
    EXPECT_FALSE(form.IsInputValid("Else"));
    // Once the leading space is trimmed, the text equals the hint "Your Name" and is refused.
    form.SetFieldValues({{"Name", " Your Name"}});
    EXPECT_FALSE(form.IsInputValid("Name")) << "the placeholder isn't a valid name";
}
