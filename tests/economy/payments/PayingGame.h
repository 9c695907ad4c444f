// The modules that take part in a payment, from the shop to the store's books. The goods are
// simplified: coins in a slot of the same save. Each PayingGame is a run of the program, and all
// runs share one folder.
#pragma once
#include "analytics/events/IExternalAnalytics.h"
#include "analytics/events/RecordingAnalytics.h"
#include "boot/configuration/IConfigGetter.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "boot/restart/RebootEvents.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/payments/IPaymentWindow.h"
#include "economy/payments/SimulatedStore.h"
#include "economy/purchases/IProgressViewController.h"
#include "economy/purchases/InAppPurchaseSystem.h"
#include "economy/purchases/StoreEvents.h"
#include "economy/shop/IAPPurchasingSystem.h"
#include "economy/shop/PurchasingSystem.h"
#include "economy/shop/ShopEvents.h"
#include "economy/store/IAPConfig.h"
#include "economy/store/PaymentSteps.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "persistence/settings/IUserSettingsCloudSynchronizer.h"
#include "persistence/settings/UserSettingsManager.h"
#include "persistence/store/opened_store.h"

struct Purse : IGameItemsDistributor {
    void Distribute(const GameItemsDistributionPackage& grant) override {
        for (const GameItemAmount& item : grant.package.items)
            KorvanePlayerPrefs::SetInt("coins", Coins() + item.amount);
        notedAs = grant.commonName;
    }
    std::string notedAs;
    static int Coins() { return KorvanePlayerPrefs::GetInt("coins"); }
};

// A player whose answer is set in advance.
struct DecidedPlayer : IPaymentWindow {
    Routine ShowPayment(ProductStoreInfo, EnumeratorResult<PaymentAnswer> given) override {
        ++asked;
        ReachPaymentStep(PaymentStep::asked);
        while (answer == PaymentAnswer::None) co_yield NextStep;
        given.value = answer;
    }
    Routine ShowMessage(std::string words) override {
        told += words + "\n";
        co_return;
    }
    bool IsWaiting() const override { return false; }
    std::string told;
    PaymentAnswer answer = PaymentAnswer::Pay;
    int asked = 0;
};

struct CountedBoxes : IProgressViewControllerFactory {
    struct Box : IProgressViewController {
        explicit Box(int& open) : open(open) {}
        void ShowView() override { ++open; }
        void CloseView() override { --open; }
        int& open;
    };
    std::unique_ptr<IProgressViewController> CreateProgressViewController() override {
        return std::make_unique<Box>(open);
    }
    int open = 0;
};

struct SmallCatalogue : IConfigGetter<IAPConfig>, IConfigurationRepository {
    SmallCatalogue() {
        for (const char* key : {"coins1", "coins2"}) {
            config->InAppProducts.emplace_back().Identifier = key;
            config->InAppProducts.back().Price = 0.99;
        }
    }
    std::shared_ptr<const IAPConfig> Get() const override { return config; }
    int GetVersion() const override { return 1; }
    std::shared_ptr<IAPConfig> config = std::make_shared<IAPConfig>();
};

struct NoServices : IExternalAnalytics {
    void RegisterListener(IExternalAnalyticsListener&) override {}
    void Track(std::string_view name, const ExternalValue&) override {
        told += std::string(name) + " ";
    }
    std::string told;
};

// Created before the first module: clears what the last run has left in memory.
struct FreshStart {
    explicit FreshStart(OpenedStore& store) {
        FiberCtrl::Begin();
        store.Reopen();
    }
};

class PayingGame : FreshStart {
public:
    explicit PayingGame(OpenedStore& store)
        : FreshStart(store), shelf(player, store.folder / "books") {}
    ~PayingGame() { FiberCtrl::AbandonAll(); }

    // Everything that is written reaches the disk within the frame.
    void Frame() {
        frameClock.step = frameClock.unscaledStep = 0.05f;
        frameClock.time += 0.05;
        frameClock.unscaledTime += 0.05;
        FiberCtrl::Step();
        KorvanePlayerPrefs::OnFrameEnd();
        Workers::Finish();
    }
    void Rest() {
        for (int quiet = 0, all = 0; quiet < 4 && all < 2000; ++all) {
            Frame();
            const bool busy = purchases.IsBusy() || shelf.IsBusy() || !buying.IsTerminated();
            quiet = busy ? 0 : quiet + 1;
        }
    }
    void Boot() {
        lifeCycle.BootWasCompleted();
        Rest();
    }

    void Press(const char* product, int coins = 500) {
        offer = IAPPurchase(product, {.items = {{{"Inventory", "Coin"}, coins}}});
        buying.Start(selling.shop.Purchase(offer, "Shop", bought));
    }
    bool Buy(const char* product, int coins = 500) {
        Press(product, coins);
        Rest();
        return bought.value.Success;
    }
    void Settle(PaymentState state) {
        buying.Start(shelf.SettleDeferred(state, problem));
        Rest();
    }

    // "500 paid, pending 1, active 1": coins, the store's books, and the numbers of records.
    std::string State() const {
        std::string text = std::to_string(Purse::Coins());
        for (const Payment& payment : shelf.Payments())
            text += " " + std::string(NameOfChoice(payment.state));
        if (const auto count = money.pending.All().size()) text += Format(", pending {0}", count);
        if (const auto count = purchases.activePurchases.All().size())
            text += Format(", active {0}", count);
        return text;
    }

    SettingsSections sections = [] {
        SettingsSections all;
        all.Add<IapPersistableState>("iap", Table::Private);
        return all;
    }();
    SynchronizerSlot synchronizer;
    UserSettingsManager document{0, synchronizer, {}, nullptr, sections};
    RecordingAnalytics analytics{AddStoreEvents, AddShopEvents};
    NoServices services;
    FakeLifeCycle lifeCycle;
    RebootEvents reboot;
    SmallCatalogue catalogue;
    CountedBoxes boxes;
    Purse purse;
    DecidedPlayer player;
    SimulatedStore shelf;
    InAppPurchaseSystem purchases{shelf,    catalogue, catalogue, document, analytics,
                                  services, boxes,     lifeCycle, reboot,   document};
    PurchasingSystem selling{purse, analytics};
    IAPPurchasingSystem money{selling.purchaseHandlersRegistry,
                              selling.purchasePriceFormatter,
                              purchases.products,
                              purchases.purchaseFlowFactory,
                              purchases.deferredPurchaseNotifier,
                              purchases.deferredPurchaseNotifier,
                              purse,
                              selling.analyticsReporter};

    IAPPurchase offer;
    EnumeratorResult<CompletedPurchaseResult> bought;
    EnumeratorResult<std::string> problem;
    Fiber buying;
};
