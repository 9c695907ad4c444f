/*
 * Keeps a reference to one shared component and adds it to the persistent scene when it is first
 * needed.
 */
#include "IMGUIUtility.h"

#include "engine/node/node_tree.h"

IMGUIUtility& IMGUIUtility::Instance() {
    static Ref<IMGUIUtility> instance;
    if (!instance)
        instance =
            NodeTree::Current().PersistentScene().AddChild("IMGUIUtility").Add<IMGUIUtility>();
    return *instance;
}
