// Others on the shared maps, over the stand-in for the game server.
#include "server/meeting.h"

#include <doctest/doctest.h>

TEST_CASE("the stand-in server hangs up on whoever speaks wrongly") {
	struct Case {
		const char* said;
		bool stays;
	};
	const Case cases[] = {
		{R"({"ping":{}})", true},
		{R"({"cid":"join","match_join":{"match_id":"M","metadata":{"name":"Ann","look":"{}"}}})", true},
		{R"({"match_data_send":{"match_id":"M","op_code":3,"data":"e30=","reliable":true}})", true},
		{R"({"match_data_send":{"match_id":"M","op_code":"3","data":"e30="}})", true},
		{"hello", false},
		{"{}", false},
		{R"({"ping":{},"pong":{}})", false},
		{R"({"wave":{}})", false},
		{R"({"match_join":{"match_id":"M","metadata":{"name":"Ann","look":{}}}})", false},
		{R"({"match_data_send":{"match_id":"M","op_code":3,"data":"?"}})", false},
		{R"({"match_data_send":{"match_id":"M","op_code":3,"data":"e30=","colour":"red"}})", false},
	};
	for (const Case& each: cases) {
		CAPTURE(each.said);
		bool stays = true;
		server::Meeting meeting;
		meeting.id = "M";
		meeting.send = [](auto, const std::string&) {};
		meeting.hang_up = [&](auto) { stays = false; };
		meeting.enter(1, {"1", "farmer_1"});
		meeting.hear(1, each.said);
		CHECK(stays == each.stays);
	}
}
