/*
 * Makes Row, Column and Grid known as components by name.
 */
#include "register.h"

#include "component_classes.h"
#include "layout_groups.h"

void RegisterLayoutGroups() {
    RegisterComponent<Row>("Row");
    RegisterComponent<Column>("Column");
    RegisterComponent<Grid>("Grid");
}
