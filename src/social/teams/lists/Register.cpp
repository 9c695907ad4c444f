/*
 * Ties both list components to the names they are registered under.
 */
#include "ListEntry.h"
#include "TeamListWidget.h"
#include "engine/node/component_classes.h"

void RegisterTeamLists() {
    RegisterComponent<teams::ListEntry>("ListEntry");
    RegisterComponent<teams::TeamListWidget>("TeamListWidget");
}
