game_module(LINKS boot/di foundation/events foundation/flows foundation/records)
