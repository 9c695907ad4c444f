// Everything that canvas views need, with templates written in the tests, and frames as in the
// game.
#pragma once
#include "cloud/content/SystemContentLoader.h"
#include "engine/canvas/pointer_dispatcher.h"
#include "engine/canvas/register.h"
#include "engine/draw/cameras/camera.h"
#include "engine/input/input.h"
#include "engine/motion/register.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "engine/node/templates.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "ui/languages/LocalizationRuntime.h"
#include "ui/views/animations/ClientAnimationsSystem.h"
#include "ui/views/canvas/KorvaneUISystem.h"
#include "ui/views/stack/ViewFrameworkSystem.h"

#include <gtest/gtest.h>

void RegisterCanvasViewClasses();
void RegisterViewFrameworkClasses();
void RegisterLayoutWidgets();
void RegisterWidgets();

// A view that templates can name, with actions to close itself. `presentation` is shared by the
// views and belongs to the running test's framework, so the fixture's constructor sets it anew
// each time.
struct TestView : Component, IView {
    Node& Root() override { return Owner(); }
    void Actions(ActionList& a) override {
        a("Close", [this] { presentation->CloseAndDestroyView(*this, Animate::Yes); });
        a("CloseAtOnce", [this] { presentation->CloseAndDestroyView(*this, Animate::No); });
    }
    static inline IViewPresentation* presentation = nullptr;
};

// An animation in code that takes some frames each way.
struct Bespoke : Component, IViewAnimation {
    void Members(MemberList& m) override { m("frames", frames); }
    Routine AnimateIn() override { return Move("in"); }
    Routine AnimateOut() override { return Move("out"); }
    // Writes one entry for each frame, the first as soon as the routine runs: 2 frames on a node
    // called low give "low.in low.in". With 0 frames it ends at once and writes nothing.
    Routine Move(std::string way) {
        for (int i = 0; i < frames; ++i) {
            AddToLog(Owner().name + "." + way);
            co_yield NextStep;
        }
    }
    int frames = 2;
};

struct CanvasViewsTest : testing::Test {
    static void SetUpTestSuite() {
        static bool registered = false;
        // gtest calls this for each suite that is based on this fixture, but the classes stay
        // registered for the whole process.
        if (std::exchange(registered, true)) return;
        RegisterCanvas();
        RegisterMotion();
        ClientAnimationsSystem::RegisterClasses();
        RegisterViewFrameworkClasses();
        RegisterCanvasViewClasses();
        RegisterLayoutWidgets();
        RegisterWidgets();
        RegisterComponent<TestView>("TestView");
        RegisterComponent<Bespoke>("Bespoke");
    }

    CanvasViewsTest() {
        // Fibers, screen size, input, clock and log are shared by the tests in a process, so each
        // test starts them afresh. TakeLog drops what an earlier one left.
        FiberCtrl::Begin();
        screenSize = {1080, 1920};
        input = {};
        frameClock.step = 0.05f;
        TestView::presentation = &framework.viewPresentation;
        TakeLog();
    }

    // Cleans up in the same order as at the end of the program.
    ~CanvasViewsTest() override {
        // The systems declared below are destroyed after this body, so they still exist while the
        // tree closes.
        FiberCtrl::AbandonAll();
        tree.Close();
    }

    // `text` is put on the view's root, next to its Canvas.
    TestView& Create(const std::string& text, const std::string& name = "View") {
        // A new number for each template keeps the paths apart, even for views of the same name.
        const std::string path = name + std::to_string(++templatesMade);
        files[path] = "{ place: {}, Canvas: {}, TestView: {}, " + text + " }";
        Node& root = *templates.Copy(path, tree.CurrentScene());
        // Bespoke logs this name as soon as the view opens, so it's set before the view is shown.
        root.name = name;
        return *root.Find<TestView>();
    }
    TestView& Show(const std::string& text, const std::string& name = "View") {
        TestView& view = Create(text, name);
        framework.viewPresentation.ShowView(view);
        return view;
    }

    // The pointer needs this frame's input, and it comes before the fibers so that what a touch
    // starts can take its step in the same frame. Destroyed nodes are deleted at the end.
    void Frame() {
        input.NextFrame();
        pointer.Update(input);
        FiberCtrl::Step();
        tree.Update();
        tree.EndOfFrame();
        tree.DeleteDestroyed();
    }
    // Only passes on the press and the release. The pointer deals with them in the next Frame, so
    // a test has to call that too.
    void Press(Vector2 place) {
        input.MovePointer(place);
        input.PressButton(PointerButton::Left);
        input.PressButton(PointerButton::Left, false);
    }

    std::map<std::string, std::string> files;
    int templatesMade = 0;
    NodeTree tree;
    Templates templates{[this](const std::string& path) -> std::expected<std::string, std::string> {
        if (const auto found = files.find(path); found != files.end()) return found->second;
        return std::unexpected("no such file");
    }};
    PointerDispatcher pointer;
    ViewFrameworkSystem framework;
    SceneObjectAnimationsSystem motion;
    ClientAnimationsSystem animations{motion.logicRegistry};
    LanguageFormatterPicker formatters;
    SystemContentLoaderConfiguration loading;
    SystemContentLoader contentLoader{loading};
    // Made after the systems it works with, and so destroyed before them.
    KorvaneUISystem canvasViews{framework.baseViewStack,
                                framework.viewStackEvents,
                                framework.viewLayerFactory,
                                motion.playerFactory,
                                formatters,
                                contentLoader};
    ViewStack& stack = framework.baseViewStack;
};
