// Creates the icons of rewards. Asks the registered factories first; all other items get the
// template for the context.
#pragma once
#include "IRewardIconAmountTextProvider.h"
#include "IRewardIconFactory.h"
#include "engine/node/template_path.h"

struct RewardIconEntry {
    RewardIconContext context = RewardIconContext::Default;
    TemplatePath iconTemplate;  // with a RewardIcon on its top node

    void Members(MemberList& m);
};

struct RewardIconDatabase {
    static constexpr auto path = "Rewards/RewardIconDatabase";
    std::vector<RewardIconEntry> icons;

    void Members(MemberList& m) { m("icons", icons); }
    const TemplatePath* TryGetIconTemplate(RewardIconContext context) const;  // the first match
};

class RewardIconAmountTextProviderRegistry : public IRewardIconAmountTextProviderRegistry {
public:
    void Register(const IRewardIconAmountTextProvider& provider) override {
        providers_.push_back(&provider);
    }
    std::optional<std::string> TryGetAmountText(
        const GameItemAmount& gameItemAmount) const override;

private:
    std::vector<const IRewardIconAmountTextProvider*> providers_;
};

// Writes the amount of unlimited items as a time.
struct UnlimitedAmountTextProvider : IRewardIconAmountTextProvider {
    std::optional<std::string> TryGetAmountText(
        const GameItemAmount& gameItemAmount) const override;
};

class RewardIconFactory : public IRewardIconFactory, public IRewardIconFactoryRegistry {
public:
    explicit RewardIconFactory(const IRewardIconAmountTextProvider& amountTexts)
        : amountTexts_(amountTexts) {}

    void Register(IRewardIconFactory& factory) override { factories_.push_back(&factory); }
    const std::vector<IRewardIconFactory*>& Factories() const override { return factories_; }
    std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                        const GameItemAmount& gameItemAmount) override;
    std::optional<std::string> TryGetItemName(const GameItemAmount& gameItemAmount) const override;

private:
    const IRewardIconAmountTextProvider& amountTexts_;
    std::vector<IRewardIconFactory*> factories_;
};

class RewardIconsSystem {
public:
    RewardIconsSystem() { amountTexts.Register(unlimitedAmountText_); }

    RewardIconAmountTextProviderRegistry amountTexts;
    RewardIconFactory iconFactory{amountTexts};

private:
    UnlimitedAmountTextProvider unlimitedAmountText_;
};
