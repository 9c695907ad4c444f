game_module(LINKS boot/di foundation/console foundation/flows mainflow/dialogs social/teams/banners social/teams/cloud ui/views/stack
            TESTS cloud/client)
