// Lets developers do to the game what stores do.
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
