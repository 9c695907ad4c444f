game_module(LINKS analytics/events boot/di economy/items engine/host engine/node foundation/fibers foundation/records
                  level/next liveops/features liveops/seasonpass persistence/settings persistence/store support/dialogs
                  support/talk ui/languages ui/toolkit/labels ui/toolkit/views ui/views/stack
            TESTS cloud/client)
