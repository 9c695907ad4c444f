game_module(LINKS analytics/events analytics/upload boot/constants boot/di boot/lifecycle cloud/sync engine/host
                  engine/panels foundation/console foundation/flows foundation/random persistence/device
                  persistence/store)
