#include "PayingGame.h"
#include "economy/items/CommonPresents.h"
#include "economy/payments/PaymentCommands.h"
#include "engine/files/child_process.h"
#include "engine/files/disk.h"
#include "foundation/captured_output.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"
#include "foundation/time/fake_calendar.h"

#include <cerrno>
#include <gtest/gtest.h>
#include <sstream>

namespace {
// One run of the program. Returns its exit code, which is 137 if it was killed.
template <class Play> int Live(OpenedStore& store, const Play& play) {
    Workers::Finish();  // threads don't exist in forked processes
    return RunInChild([&] {
        PayingGame game(store);
        game.Boot();
        play(game);
    });
}

constexpr auto stillOpen =
    "This payment is still pending. You'll get what you bought once it goes through.\n";

void BuyLater(PayingGame& game) {
    game.player.answer = PaymentAnswer::Later;
    game.Buy("coins1");
}

// What the player has at the next start. It must stay the same if the store reports everything
// again.
std::string NextStart(OpenedStore& store) {
    PayingGame game(store);
    game.Boot();
    const std::string found = game.State();
    game.shelf.ReportAllAgain();
    game.Rest();
    KorvanePlayerPrefs::WriteAndWait();
    return game.State() == found ? found : found + ", then " + game.State();
}

// Called before each step of a write to the disk. Lets one of them fail, or ends the process there.
std::atomic<int> stepsUntilFault;
std::atomic<bool> faultIsDeath;
int FaultInOneStep(const char*) {
    if (stepsUntilFault-- != 0) return 0;
    if (faultIsDeath) _exit(137);
    return ENOSPC;
}
int FullDisk(const char* step) { return std::string_view(step) == "write" ? ENOSPC : 0; }
}  // namespace

TEST(Payments, GoodsArriveOnceDespiteACrashAtAnyStep) {
    using enum PaymentStep;
    for (const bool late : {false, true})
        for (const PaymentStep step : {recorded, asked, paid, told, granted, written, confirmed}) {
            if (late && step < paid) continue;
            OpenedStore store;
            const int exitCode = Live(store, [&](PayingGame& game) {
                if (late) BuyLater(game);
                crashAtPaymentStep = step;
                late ? game.Settle(PaymentState::paid) : void(game.Buy("coins1"));
            });
            EXPECT_EQ(exitCode, 137);
            EXPECT_EQ(NextStart(store), step < paid ? "0, pending 1, active 1" : "500 confirmed")
                << NameOfChoice(step) << (late ? ", late" : "");
            EXPECT_EQ(NextStart(store), step < paid ? "0, pending 1, active 1" : "500 confirmed");
        }
}

// Whatever happens to the disk, the player must have what the store's books say. Steps either fail
// or end the process, by turns.
TEST(Payments, DiskErrorsNeverCostPaidGoods) {
    for (const bool late : {false, true}) {
        std::map<std::string, int> outcomes;
        bool happened = true;
        for (int step = 0; happened; ++step) {
            OpenedStore store;
            const int exitCode = Live(store, [&](PayingGame& game) {
                if (late) BuyLater(game);
                stepsUntilFault = step;
                faultIsDeath = (step + late) % 2;
                Disk::fault = FaultInOneStep;
                late ? game.Settle(PaymentState::paid) : void(game.Buy("coins1"));
                if (stepsUntilFault < 0) _exit(1);
            });
            happened = exitCode != 0;
            ++outcomes[NextStart(store)];
        }
        const auto paid = outcomes.extract("500 confirmed");
        EXPECT_GT(paid.empty() ? 0 : paid.mapped(), 10);
        for (const auto& [outcome, count] : outcomes)
            EXPECT_TRUE(outcome == "0" || outcome.starts_with("0, pending 1") ||
                        outcome == "0 later, pending 1, active 1")
                << outcome;
    }
}

TEST(Payments, EachAnswerHasItsEnd) {
    const struct {
        PaymentAnswer answer;
        std::optional<PaymentState> settled;
        const char *state, *afterwards, *told = "";
    } cases[] = {
        {PaymentAnswer::Pay, {}, "500 confirmed", "500 confirmed"},
        {PaymentAnswer::Cancel, {}, "0", "0"},
        {PaymentAnswer::Decline,
         {},
         "0 declined",
         "0 declined",
         "Your bank said no. Nothing was paid.\n"},
        {PaymentAnswer::Later,
         {},
         "0 later, pending 1, active 1",
         "0 later, pending 1, active 1",
         stillOpen},
        {PaymentAnswer::Later, PaymentState::paid, "500 confirmed", "500 confirmed", stillOpen},
        {PaymentAnswer::Later, PaymentState::declined, "0 declined", "0 declined", stillOpen},
    };
    for (const auto& c : cases) {
        OpenedStore store;
        {
            PayingGame game(store);
            game.Boot();
            game.player.answer = c.answer;
            EXPECT_EQ(game.Buy("coins1"), c.answer == PaymentAnswer::Pay);
            if (c.settled) game.Settle(*c.settled);
            EXPECT_EQ(game.State(), c.state);
            EXPECT_EQ(game.player.told, c.told);
            EXPECT_EQ(game.boxes.open, 0);
            if (Purse::Coins())
                EXPECT_EQ(game.purse.notedAs,
                          Inventory::NameOfPayment(game.shelf.Payments().front().id))
                    << "all machines of the player use this name";
            KorvanePlayerPrefs::WriteAndWait();
        }
        EXPECT_EQ(NextStart(store), c.afterwards);
    }
}

TEST(Payments, ASecondPurchaseWaitsForTheOpenPayment) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    BuyLater(game);
    EXPECT_FALSE(game.Buy("coins1"));
    EXPECT_EQ(game.player.asked, 1);
    EXPECT_EQ(game.player.told, std::string(stillOpen) + stillOpen);
    EXPECT_EQ(game.State(), "0 later, pending 2, active 1");
    game.player.answer = PaymentAnswer::Pay;
    EXPECT_TRUE(game.Buy("coins2", 70)) << "another product can be bought";
    game.Settle(PaymentState::paid);
    EXPECT_EQ(game.State(), "570 confirmed confirmed");

    BuyLater(game);
    game.Buy("coins1");
    game.Settle(PaymentState::declined);
    EXPECT_EQ(game.State(), "570 confirmed confirmed declined")
        << "both purchases have been answered";
}

TEST(Payments, PendingPaymentsGoThroughAfterADay) {
    OpenedStore store;
    FakeCalendar calendar(DateTime::On(2026, 12, 24));
    {
        PayingGame game(store);
        game.Boot();
        BuyLater(game);
        KorvanePlayerPrefs::WriteAndWait();
    }
    calendar.now = calendar.now + TimeSpan::FromSeconds(86399);
    EXPECT_EQ(NextStart(store), "0 later, pending 1, active 1");
    calendar.now = calendar.now + TimeSpan::FromSeconds(1);
    {
        Disk::fault = FullDisk;
        PayingGame game(store);
        game.Boot();
        EXPECT_EQ(game.State(), "0 later, pending 1, active 1");
        Disk::fault = nullptr;
    }
    EXPECT_EQ(NextStart(store), "500 confirmed");
    EXPECT_EQ(NextStart(store), "500 confirmed");
    PayingGame game(store);
    game.Boot();
    EXPECT_TRUE(game.Buy("coins1"));
    EXPECT_EQ(game.State(), "1000 confirmed confirmed");
}

TEST(Payments, PaidPurchaseDecidesTheGoods) {
    OpenedStore store;
    Live(store, [](PayingGame& game) {  // another offer for the same product, not paid
        crashAtPaymentStep = PaymentStep::asked;
        game.Buy("coins1", 9999);
    });
    Live(store, [](PayingGame& game) {
        crashAtPaymentStep = PaymentStep::paid;
        game.Buy("coins1", 500);
    });
    EXPECT_EQ(NextStart(store), "500 confirmed, pending 1, active 1");
}

// The store doesn't say which purchase was paid.
TEST(Payments, WithoutSessionsTheLikeliestPurchaseCounts) {
    for (const bool firstIsForLater : {false, true}) {
        OpenedStore store;
        Live(store, [&](PayingGame& game) {
            if (firstIsForLater) {
                BuyLater(game);
                return KorvanePlayerPrefs::WriteAndWait();
            }
            crashAtPaymentStep = PaymentStep::asked;
            game.Buy("coins1", 9999);
        });
        Live(store, [&](PayingGame& game) {
            crashAtPaymentStep = firstIsForLater ? PaymentStep::recorded : PaymentStep::paid;
            game.Buy("coins1", firstIsForLater ? 9999 : 500);
        });
        PayingGame game(store);
        game.shelf.SetReportsSessions(false);
        game.Boot();
        if (firstIsForLater) game.Settle(PaymentState::paid);
        EXPECT_EQ(Purse::Coins(), 500) << firstIsForLater;
    }
}

// A store that doesn't say which purchase was paid may report an old payment while its window is
// open for the same product.
TEST(Payments, WithoutSessionsAnOldPaymentBuysNothingMore) {
    OpenedStore store;
    PayingGame game(store);
    game.shelf.SetReportsSessions(false);
    game.Boot();
    game.Buy("coins1");
    game.player.answer = PaymentAnswer::None;
    game.Press("coins1");
    while (game.player.asked < 2) game.Frame();
    game.shelf.ReportAllAgain();
    for (int i = 0; i < 10; ++i) game.Frame();
    EXPECT_EQ(Purse::Coins(), 500);
    game.player.answer = PaymentAnswer::Pay;
    game.Rest();
    EXPECT_EQ(game.State(), "1000 confirmed confirmed");
}

TEST(Payments, TwoPressesAreOnePurchase) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    const EnumeratorResult<CompletedPurchaseResult> second;
    const IAPPurchase offer("coins1", {.items = {{{"Inventory", "Coin"}, 500}}});
    game.Press("coins1");
    Fiber other(game.selling.shop.Purchase(offer, "Shop", second));
    game.Rest();
    EXPECT_FALSE(second.value.Success);
    EXPECT_EQ(game.player.asked, 1);
    EXPECT_EQ(game.State(), "500 confirmed");
}

TEST(Payments, PurchasesFailWhileTheStoreIsUnreachable) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    const auto secondsFor = [&] {
        const double start = frameClock.unscaledTime;
        EXPECT_FALSE(game.Buy("coins1"));
        return frameClock.unscaledTime - start;
    };
    game.shelf.SetReachable(false);
    EXPECT_LT(secondsFor(), 16);
    EXPECT_EQ(game.player.told, "The store isn't answering. Nothing was paid.\n");

    game.reboot.InvokeReboot();
    game.Rest();
    EXPECT_FALSE(game.purchases.products.HasStoreReadyProducts());
    EXPECT_EQ(game.State(), "0");

    game.shelf.SetReachable(true);
    game.reboot.InvokeReboot();
    game.Rest();
    EXPECT_TRUE(game.Buy("coins1"));
}

TEST(Payments, NewProductsAreRequestedThreeTimesAtMost) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    game.shelf.SetReachable(false);
    RecordedLog log;
    game.catalogue.config = std::make_shared<IAPConfig>();
    game.catalogue.ConfigurationUpdated.Raise();
    game.Rest();
    const std::string told = log.Take();
    int requests = 0;
    for (std::size_t at = 0; (at = told.find("Updating store products", at)) != told.npos; ++at)
        ++requests;
    EXPECT_EQ(requests, 3) << told;
}

// The player answers when the routine that started the purchase has long been terminated.
TEST(Payments, PaymentDuringARestartArrives) {
    for (const PaymentAnswer answer : {PaymentAnswer::Pay, PaymentAnswer::Cancel}) {
        OpenedStore store;
        PayingGame game(store);
        game.Boot();
        game.player.answer = PaymentAnswer::None;
        game.Press("coins1");
        for (int i = 0; i < 30; ++i) game.Frame();
        ASSERT_EQ(game.player.asked, 1);
        game.reboot.InvokeReboot();
        game.buying.Terminate();
        for (int i = 0; i < 5; ++i) game.Frame();
        game.player.answer = answer;
        game.Rest();
        EXPECT_EQ(game.State(), answer == PaymentAnswer::Pay ? "500 confirmed" : "0");
        EXPECT_EQ(game.boxes.open, 0);
    }
}

TEST(Payments, PaymentDuringAProgressSwitchReachesTheNewProgress) {
    OpenedStore store;
    {
        PayingGame game(store);
        game.Boot();
        BuyLater(game);
        game.document.ReplaceForNextStart({});
        game.Settle(PaymentState::paid);
        EXPECT_EQ(game.State(), "0 paid, pending 1, active 1");
    }
    PayingGame game(store);
    game.Boot();
    EXPECT_EQ(game.State(), "500 confirmed");
}

TEST(Payments, FullDiskPreventsPurchases) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    int told = 0;
    const Connection failed =
        KorvanePlayerPrefs::SaveFailed.Connect([&](const std::string&) { ++told; });
    Disk::fault = FullDisk;
    for (int press = 1; press <= 2; ++press) {
        EXPECT_FALSE(game.Buy("coins1"));
        EXPECT_EQ(told, press);
    }
    Disk::fault = nullptr;
    EXPECT_EQ(game.player.asked, 0);
    EXPECT_EQ(game.State(), "0");
    EXPECT_TRUE(game.Buy("coins1"));
}

TEST(Payments, PurchasesAreConfirmedAfterSaving) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    game.player.answer = PaymentAnswer::None;
    game.Press("coins1");
    while (!game.player.asked) game.Frame();
    game.player.answer = PaymentAnswer::Pay;
    while (game.shelf.Payments().empty()) game.Frame();
    Disk::fault = FullDisk;
    game.Rest();
    EXPECT_EQ(game.State(), "500 paid");
    Disk::fault = nullptr;
    for (int i = 0; i < 250; ++i) game.Frame();
    EXPECT_EQ(game.State(), "500 confirmed") << "the disk has space again";
}

TEST(Payments, DamagedBooksAreKeptAndTheStoreOpens) {
    OpenedStore store;
    {
        PayingGame game(store);
        game.Boot();
        game.Buy("coins1");
        KorvanePlayerPrefs::WriteAndWait();
    }
    for (const char* file : {"books.1", "books.2"})
        ASSERT_TRUE(FileSystem::WriteAllBytes(store.folder / file, "moths"));
    RecordedLog log;
    PayingGame game(store);
    game.Boot();
    EXPECT_NE(log.Take().find("is damaged; it's kept as"), std::string::npos);
    EXPECT_TRUE(game.Buy("coins1"));
    EXPECT_EQ(game.State(), "1000 confirmed");
}

TEST(Payments, EachStepIsLoggedToAnalytics) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    const auto namesOf = [&] {
        std::string names;
        const std::string text = game.analytics.Text();
        for (std::size_t at = 0; at < text.size(); at = text.find('\n', at) + 1)
            names += text.substr(at, text.find(' ', at) - at) + " ";
        return names;
    };
    game.Buy("coins1");
    EXPECT_EQ(namesOf(),
              "shopPurchaseStarted purchaseStarted purchaseSucceeded "
              "shopPurchaseCompleted ");
    EXPECT_EQ(game.services.told, "first_purchase in_app_purchase ");
    game.player.answer = PaymentAnswer::Cancel;
    game.Buy("coins1");
    EXPECT_EQ(namesOf(), "shopPurchaseStarted purchaseStarted purchaseCancelled ");
    BuyLater(game);
    game.Settle(PaymentState::paid);
    EXPECT_EQ(namesOf(),
              "shopPurchaseStarted purchaseStarted shopPurchaseCompleted "
              "purchaseDeferred ");
    EXPECT_EQ(game.services.told, "first_purchase in_app_purchase in_app_purchase ");
}

// Support uses this log to answer players who ask where their goods are.
TEST(Payments, LogRecordsEachStepOfAPayment) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    RecordedLog log;
    const auto steps = [&log] {
        std::string told;
        std::istringstream lines(log.Take());
        constexpr std::string_view store = " IAP: ";
        for (std::string line; std::getline(lines, line);)
            if (const auto at = line.find(store); at != line.npos && !line.starts_with("debug"))
                told += line.substr(0, line.find(':', at + store.size())) + "\n";
        return told;
    };
    BuyLater(game);
    game.Buy("coins1");
    EXPECT_EQ(steps(),
              "info IAP: To be paid later\n"
              "warning IAP: Not paid\n"
              "info IAP: Asking the store again for open payments\n");
    game.Settle(PaymentState::paid);
    EXPECT_EQ(steps(), "info IAP: Paid\ninfo IAP: Passed on\ninfo IAP: Goods granted\n");
    game.player.answer = PaymentAnswer::Pay;
    game.Buy("coins2");
    EXPECT_EQ(steps(),
              "info IAP: Paid\n"
              "info IAP: Held back\n"
              "info IAP: Belongs to the current purchase\n"
              "info IAP: Goods granted\n");
    game.player.answer = PaymentAnswer::Cancel;
    game.Buy("coins2");
    EXPECT_EQ(steps(), "info IAP: Not paid\n") << "nothing has gone wrong";
    game.shelf.ReportAllAgain();
    game.Rest();
    EXPECT_TRUE(steps().contains("Goods were granted before"));
}

TEST(Payments, CommandsSimulateTheStore) {
    OpenedStore store;
    PayingGame game(store);
    game.Boot();
    Commands commands;
    const PaymentCommands all(commands, game.shelf, game.purchases, game.money.pending);
    const auto tell = [&](const char* line) {
        CapturedOutput output(stdout);
        game.buying.Start(commands.Run(line));
        game.Rest();
        std::string told = output.Take() + commands.Failure();
        if (told.starts_with("payment ")) told.erase(8, 37);  // its id
        return told;
    };
    EXPECT_EQ(tell("Store.Print"), "none\n");
    BuyLater(game);
    EXPECT_EQ(tell("Store.Print"), "payment coins1 later\npending coins1\nactive coins1\n");
    EXPECT_EQ(tell("Store.Settle pay") + tell("Store.Repeat"), "");
    EXPECT_EQ(tell("Store.Print"), "payment coins1 confirmed\nnone\n");
    EXPECT_EQ(game.State(), "500 confirmed");

    EXPECT_EQ(tell("Store.AnswerAtOnce Succeeded"), "");
    EXPECT_TRUE(game.Buy("coins2", 70));
    EXPECT_EQ(game.State(), "570 confirmed");
    EXPECT_EQ(tell("Store.AnswerAtOnce Cancelled"), "");
    EXPECT_FALSE(game.Buy("coins2", 70));
    EXPECT_EQ(game.State(), "570 confirmed");
}
