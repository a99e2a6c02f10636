/*
 * Tells whether a country's address record is marked for review; no record means no.
 */
#include "flow/dormant/store_release.h"

bool IsReview(const PlatformMgr& platform, Country country) {
    const AddressInfo* info = platform.FindAddress(country);
    return info && info->m_b_review;
}
