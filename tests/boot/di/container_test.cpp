#include "boot/di/DIContainer.h"
#include "boot/di/DebugData.h"
#include "boot/di/DuplicateInstanceDetector.h"

#include <gtest/gtest.h>

namespace {
// What happens to modules, in order: a capital letter when one is built, and a lower-case one when
// it's destroyed.
struct Journal {
    std::string text;
};

template <char letter> struct Offers {};

// A module that offers Offers<letter> and needs others.
template <char letter, char... needs> struct Module {
    explicit Module(Journal& journal, Offers<needs>&...) : journal(journal) {
        journal.text += letter;
    }
    ~Module() { journal.text += char(letter - 'A' + 'a'); }

    Journal& journal;
    std::unique_ptr<Offers<letter>> service = std::make_unique<Offers<letter>>();
};

struct ContainerTest : testing::Test {
    ContainerTest() { di.Configuration().ForAll().WhenInjecting<Journal>().UseObject(journal); }

    template <char letter, char... needs> void Add(const std::string& name = {letter}) {
        di.Add<Module<letter, needs...>, Journal, Offers<needs>...>(name);
        di.Provides(name, &Module<letter, needs...>::service);
    }

    // Builds everything in one batch, and returns the errors.
    std::string ErrorsOfAll() {
        di.Resolver().BeginResolveBatch();
        for (Producer& one : di.GetAllProducers()) di.Resolver().Resolve(one);
        try {
            di.Resolver().EndResolveBatch();
        } catch (const ResolveException& error) {
            return error.what();
        }
        return {};
    }

    Journal journal;
    std::unique_ptr<DIContainer> held = std::make_unique<DIContainer>();
    DIContainer& di = *held;
};

struct IWalks {
    virtual ~IWalks() = default;
    virtual std::string Walk() { return "walks"; }
};
struct ISwims {
    virtual ~ISwims() = default;
    virtual std::string Swim() { return "swims"; }
};
struct Duck : IWalks, ISwims {};
struct Robot : IWalks {
    std::string Walk() override { return "rolls"; }
};
struct Pond {
    std::unique_ptr<Duck> duck = std::make_unique<Duck>();
    std::unique_ptr<Robot> robot;
    Duck second;
};
}  // namespace

TEST_F(ContainerTest, ModulesAreBuiltAfterTheirDependencies) {
    Add<'A', 'C', 'B'>();
    Add<'B', 'C'>();
    Add<'C'>();
    EXPECT_EQ(ErrorsOfAll(), "");
    EXPECT_EQ(journal.text, "CBA");
    held.reset();
    EXPECT_EQ(journal.text, "CBAabc");
}

TEST_F(ContainerTest, ServicesAreFoundUnderEachOfTheirInterfaces) {
    di.Add<Pond>("Pond");
    di.Provides("Pond", &Pond::robot).As<IWalks>();
    di.Provides("Pond", &Pond::duck).As<ISwims, IWalks>();
    di.Provides("Pond", &Pond::second);
    Pond& pond = *di.Resolver().Resolve<Pond>();
    pond.robot = std::make_unique<Robot>();  // too late: services are read once
    EXPECT_EQ(di.InstanceLocator().Get<IWalks>().Walk(), "walks");
    EXPECT_EQ(di.InstanceLocator().Get<ISwims>().Swim(), "swims");
    EXPECT_EQ(&di.InstanceLocator().Get<Duck>(), pond.duck.get());
}

TEST_F(ContainerTest, AllErrorsAreReportedTogether) {
    struct Throws {
        Throws() { throw std::runtime_error("no such file"); }
        std::unique_ptr<IWalks> walks;
    };
    di.Add<Throws>("Throws");
    di.Provides("Throws", &Throws::walks);
    struct NeedsWalks {
        explicit NeedsWalks(IWalks&) {}
    };
    di.AddClass<NeedsWalks, IWalks>("NeedsWalks");
    Add<'A', 'X'>();  // no module offers X
    Add<'B', 'X', 'A'>();
    Add<'C'>("C1");
    Add<'C'>("C2");
    Add<'D', 'C'>();
    di.Add<Pond>("Pond");
    di.Provides("Pond", &Pond::robot);
    struct NeedsRobot {
        explicit NeedsRobot(Robot&) {}
    };
    di.AddClass<NeedsRobot, Robot>("NeedsRobot");
    EXPECT_EQ(ErrorsOfAll(), R"(4 Errors in resolver:
ConstructionError: Caught exception in Throws :
 no such file
--Resolve Stack--:
Resolving Throws

MissingCandidatesError: No candidates for Offers<'X'>
--Resolve Stack--:
A [(anonymous namespace)::Offers<'X'> ] <-- <unresolved>
Resolving A

AmbiguityError: Multiple providers of Offers<'C'> wanted by D: Possible candidates are:
C1
C2

--Resolve Stack--:
D [(anonymous namespace)::Offers<'C'> ] <-- <unresolved>
Resolving D

ProductHavingNullError: Pond is returning NULL when asked for Robot. Check that it is initialized when constructed or built.
--Resolve Stack--:
NeedsRobot [(anonymous namespace)::Robot ] <-- Pond
Resolving NeedsRobot

)");
    EXPECT_EQ(journal.text, "CC") << "a module that lacks something isn't built";
    EXPECT_THROW(di.Resolver().BeginResolveBatch(), std::logic_error) << "the batch stays open";
    EXPECT_THROW(di.Resolver().EndResolveBatch(), ResolveException);
}

TEST_F(ContainerTest, CircularDependenciesAreReported) {
    Add<'A', 'B'>();
    Add<'B', 'A'>();
    try {
        di.Resolver().Resolve<Offers<'A'>>();
        FAIL();
    } catch (const CyclicDependencyException& error) {
        EXPECT_EQ(std::string_view(error.what()).substr(0, 14), "A --> B --> A\n");
    }
}

TEST_F(ContainerTest, ConstructorsMayNotAskTheResolver) {
    struct Asks {
        explicit Asks(DIResolver& resolver) { resolver.Resolve<IWalks>(); }
    };
    di.Configuration().ForAll().WhenInjecting<DIResolver>().UseObject(di.Resolver());
    di.AddClass<Asks, DIResolver>("Asks");
    EXPECT_THROW(di.Resolver().Resolve<Asks>(), CyclicDependencyException);
}

template <int number> struct Link {
    explicit Link(Link<number - 1>&) {}
};
template <> struct Link<0> {};

TEST_F(ContainerTest, TooDeepDependenciesAreRejected) {
    const auto addLinks = []<int... i>(Container& c, std::integer_sequence<int, i...>) {
        c.AddClass<Link<0>>("0");
        (c.AddClass<Link<i + 1>, Link<i>>(std::to_string(i + 1)), ...);
    };
    addLinks(di, std::make_integer_sequence<int, 101>());
    EXPECT_THROW(di.Resolver().Resolve<Link<101>>(), std::overflow_error);
    DIContainer shorter;
    addLinks(shorter, std::make_integer_sequence<int, 100>());
    EXPECT_TRUE(shorter.Resolver().Resolve<Link<100>>());
}

TEST_F(ContainerTest, SystemsWinOverPlainClasses) {
    di.AddClass<Robot>("Robot").As<IWalks>();
    di.AddClass<Duck>("Duck").As<IWalks>();
    di.Add<Pond>("Pond");
    EXPECT_THROW(di.Resolver().Resolve<IWalks>(), ResolveException);
    di.Provides("Pond", &Pond::duck).As<IWalks>();
    EXPECT_EQ(di.Resolver().Resolve<IWalks>()->Walk(), "walks");
}

TEST_F(ContainerTest, InvalidRegistrationsAreRefused) {
    struct Lake : Pond {};
    static_assert(!ConstructorTakes<Module<'A', 'B'>, Offers<'B'>, Journal>);
    di.Add<Lake>("Lake");
    EXPECT_THROW(di.AddClass<Duck>("Lake"), std::logic_error) << "this name is taken";
    EXPECT_THROW(di.Provides("Pond", &Pond::duck), std::logic_error) << "an unknown name";
    EXPECT_THROW(di.Provides("Lake", &Pond::duck), std::logic_error) << "a member of another class";
    EXPECT_THROW(di.Configuration().ForAll().WhenInjecting<Duck>().UseObject(nullptr),
                 std::invalid_argument);
}

namespace {
struct Text {
    std::string text;
};
template <char name> struct Reader {
    Reader(Text& first, Text& second) : got(first.text + " " + second.text) {}
    std::string got;
};

template <char name> std::string WhatReaderGets(DIContainer& di) {
    di.AddClass<Reader<name>, Labelled<Text, "first">, Text>(std::string{name});
    return di.Resolver().Resolve<Reader<name>>()->got;
}
}  // namespace

TEST_F(ContainerTest, BindingsGoByKindThenConsumerThenLabel) {
    const auto text = [](const char* letters) { return std::make_shared<Text>(letters); };
    DIConfiguration& bind = di.Configuration();
    bind.ForAll().WhenInjecting<Text>().UseObject(text("replaced"));
    bind.ForAll().WhenInjecting<Text>().UseObject(text("all"));
    bind.ForAll().WhenInjecting<Text>("first").UseObject(text("labelled"));
    bind.For("A").WhenInjecting<Text>("first").UseObject(text("own"));
    bind.For("B").WhenInjecting<Text>().UseObject(text("own"));
    bind.For("C").WhenInjecting<Text>().Use("Text");  // the object for all consumers wins
    EXPECT_EQ(WhatReaderGets<'A'>(di), "own all");
    EXPECT_EQ(WhatReaderGets<'B'>(di), "own own");
    EXPECT_EQ(WhatReaderGets<'C'>(di), "labelled all");
}

TEST_F(ContainerTest, ReplacedObjectLivesAsLongAsItsUsers) {
    struct Keeper {
        explicit Keeper(Text& text) : text(text) {}
        Text& text;
    };
    di.AddClass<Keeper, Text>("Keeper");
    di.Configuration().ForAll().WhenInjecting<Text>().UseObject(std::make_shared<Text>("old"));
    const Keeper& keeper = *di.Resolver().Resolve<Keeper>();
    di.Configuration().ForAll().WhenInjecting<Text>().UseObject(std::make_shared<Text>("new"));
    EXPECT_EQ(keeper.text.text, "old");
    EXPECT_EQ(di.Resolver().Resolve<Text>()->text, "new");
}

TEST_F(ContainerTest, ProducersCanBeBoundAsAChain) {
    struct Wrapper : IWalks {
        explicit Wrapper(IWalks& inner) : inner(inner) {}
        std::string Walk() override { return "quickly " + inner.Walk(); }
        IWalks& inner;
    };
    di.AddClass<Duck>("Duck").As<IWalks>();
    di.AddClass<Wrapper, IWalks>("Wrapper").As<IWalks>();
    di.Configuration().For("Wrapper").WhenInjecting<IWalks>().Use("Duck");
    di.Configuration().ForAll().WhenInjecting<IWalks>().Use("Wrapper");
    EXPECT_EQ(di.Resolver().Resolve<IWalks>()->Walk(), "quickly walks");
    EXPECT_EQ(di.Resolver().ResolveIntoDependantType<IWalks>(*di.Find("Wrapper"))->Walk(), "walks");
    di.Configuration().ForAll().WhenInjecting<ISwims>().Use("Fish");
    EXPECT_THROW(di.Resolver().Resolve<ISwims>(), ResolveException);
}

TEST_F(ContainerTest, ListsHoldTheSharedServicesOfTheirProducers) {
    using Walkers = std::vector<IWalks*>;
    struct Race {
        explicit Race(Walkers& walkers) : walkers(walkers) {}
        Walkers& walkers;
    };
    struct Parade : Race {
        using Race::Race;
    };
    di.AddClass<Robot>("Robot").As<IWalks>();
    di.AddClass<Duck>("Duck").As<IWalks>();
    di.AddClass<Race, Walkers>("Race");
    di.AddClass<Parade, Walkers>("Parade");
    di.Configuration().ForAll().WhenInjecting<Walkers>().UseInstancesOf({"Robot", "Duck"});
    const Walkers& first = di.Resolver().Resolve<Race>()->walkers;
    const Walkers& second = di.Resolver().Resolve<Parade>()->walkers;
    EXPECT_EQ(first, (Walkers{di.Resolver().Resolve<Robot>(), di.Resolver().Resolve<Duck>()}));
    EXPECT_EQ(first, second);
    EXPECT_NE(&first, &second);
}

TEST_F(ContainerTest, SystemsThatNeedAMarkedTypeAreBuiltWithIt) {
    Add<'A', 'B'>();
    Add<'B'>();
    Add<'C', 'B'>();
    Add<'D', 'C'>();
    di.Configuration().ResolveDependantSystemsWhenResolving<Offers<'B'>>();
    di.Resolver().Resolve<Offers<'A'>>();
    EXPECT_EQ(journal.text, "BAC");
}

TEST_F(ContainerTest, LocatorFindsTheFirstBuiltInstance) {
    Add<'A'>("Later");
    Add<'A'>("First");
    IDIInstanceLocator& locator = di.InstanceLocator();
    di.Resolver().Resolve(*di.Find("First"));
    di.Resolver().Resolve(*di.Find("Later"));
    EXPECT_EQ(locator.Count(), 2u);
    EXPECT_EQ(&locator.Get<Offers<'A'>>(), di.Find("First")->services[0]);
    EXPECT_EQ(locator.Call(+[](Offers<'A'>& a) { return &a; }), &locator.Get<Offers<'A'>>());
    try {
        locator.Get<Journal>();  // bound, not built
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_STREQ(error.what(),
                     "No instance in DI cache for type (anonymous namespace)::Journal");
    }
}

TEST_F(ContainerTest, DebugDataShowsConsumersAndProducers) {
    Add<'A', 'B', 'C'>();
    Add<'B', 'C'>();
    Add<'C'>();
    const DebugDataBuilder data(di.Resolver());
    EXPECT_EQ(ErrorsOfAll(), "");
    std::string tree;
    TraverseDependencies(
        data.Root(),
        [&](const ResolveStepDebugData& step) {
            tree += step.producerDebugData ? step.producerDebugData->producer->name + "(" : "(";
        },
        [&](const ResolveStepDebugData&) { tree += ")"; });
    EXPECT_EQ(tree, "A(()B(()C(()))C())B()C()");
    const ProducerDebugData& c = data.GetProducerMetrics().front();
    EXPECT_EQ(c.producer->name, "C");
    EXPECT_TRUE(c.resolvedExplicitly && c.resolvedImplicitly);
    EXPECT_EQ(c.consumers.size(), 2u);
}

TEST_F(ContainerTest, TheDetectorReportsTypesThatExistTwice) {
    Add<'A'>("First");
    Add<'A'>("Second");
    const DuplicateInstanceDetector detector(di.Resolver());
    EXPECT_NE(ErrorsOfAll().find("DuplicateInstanceError: Offers<'A'> created twice. First created "
                                 "resolving Module<'A'>."),
              std::string::npos);
}

TEST(ConstructionTimes, AreWholeMillisecondsAndNever0) {
    std::deque<Producer> producers;
    std::vector<Producer*> products;
    for (const auto& [name, milliseconds] :
         {std::pair("Half", 0.5), {"One", 1.5}, {"Game.Two", 2.5}, {"Three", 2.6}}) {
        producers.emplace_back(name, ConstructingType{TypeId::Of<int>(), true, nullptr, nullptr});
        producers.back().milliseconds = milliseconds;
        products.push_back(&producers.back());
    }
    EXPECT_EQ(ConstructionTimes(products),
              (std::map<std::string, int>{{"One", 2}, {"Two", 2}, {"Three", 3}}));
}
