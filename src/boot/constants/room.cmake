game_module(LINKS engine/files engine/node foundation/records foundation/text)
