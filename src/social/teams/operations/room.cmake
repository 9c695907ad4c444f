game_module(LINKS boot/di engine/text foundation/console foundation/flows mainflow/dialogs social/teams/banners
                  social/teams/cloud ui/views/stack
            TESTS cloud/client)
