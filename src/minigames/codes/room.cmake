game_module(LINKS boot/di economy/grants foundation/collections foundation/log foundation/random level/session liveops/features
                  persistence/settings
            TESTS cloud/client)
