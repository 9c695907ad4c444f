game_module(LINKS boot/constants boot/di cloud/requests engine/host engine/panels engine/web foundation/console
                  foundation/fibers foundation/files foundation/log foundation/random foundation/time
                  persistence/device persistence/store)
