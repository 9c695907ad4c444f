// Console commands that make the simulated store behave as real ones do.
#pragma once

class ActivePurchases;
class Commands;
class InAppPurchaseSystem;
class PendingIapPurchases;
class SimulatedStore;

struct PaymentCommands {
    PaymentCommands(Commands& commands, SimulatedStore& store, InAppPurchaseSystem& purchases,
                    const PendingIapPurchases& pending);
};
