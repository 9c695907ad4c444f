// Stands in until lives have a screen: a dialog tells when the next one comes, and goes when it is
// there.
#pragma once
#include "ILivesFlowFactory.h"

struct ILivesManager;
struct ISharedViewControllersFactory;

class NoLivesFlowFactory : public ILivesFlowFactory {
public:
    NoLivesFlowFactory(ILivesManager& lives, ISharedViewControllersFactory& dialogs)
        : lives_(lives), dialogs_(dialogs) {}
    std::shared_ptr<ILivesFlow> Create() override;

private:
    ILivesManager& lives_;
    ISharedViewControllersFactory& dialogs_;
};
